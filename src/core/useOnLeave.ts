import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";

/** Calls `leave` when another screen covers the calling one, which stays mounted, and when it unmounts. */
export function useOnLeave(leave: () => void) {
  const isFocused = useIsFocused();
  const handleLeave = useEffectEvent(leave);
  useEffect(() => (isFocused ? () => handleLeave() : undefined), [isFocused]);
}
