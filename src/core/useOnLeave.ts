import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";

/** Calls `leave` when another screen comes over the calling one, which then stays mounted, and when it is gone. */
export function useOnLeave(leave: () => void) {
  const isFocused = useIsFocused();
  const handleLeave = useEffectEvent(leave);
  useEffect(() => (isFocused ? () => handleLeave() : undefined), [isFocused]);
}
