import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";

/**
 * Calls `leave` when the calling screen unmounts, and when another screen covers it. A covered screen stays mounted.
 */
export function useOnLeave(leave: () => void) {
  const isFocused = useIsFocused();
  const handleLeave = useEffectEvent(leave);
  useEffect(() => (isFocused ? () => handleLeave() : undefined), [isFocused]);
}
