import { useEffect, useEffectEvent } from "react";

/** Runs a flow while the condition is true: `useWhile(isConnected, polling)`. */
export function useWhile(isSo: boolean, { run, stop }: { run(): void; stop(): void }) {
  const start = useEffectEvent(run);
  useEffect(() => {
    if (!isSo) return;
    start();
    return stop;
  }, [isSo, stop]);
}
