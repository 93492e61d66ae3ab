import { useEffect, useEffectEvent } from "react";

/** While `isOn`, calls `work` at once and then every `interval` milliseconds. */
export function useRepeated(work: () => unknown, interval: number, isOn: boolean) {
  const repeat = useEffectEvent(work);
  useEffect(() => {
    if (!isOn) return;
    repeat();
    const timer = setInterval(repeat, interval);
    return () => clearInterval(timer);
  }, [interval, isOn]);
}
