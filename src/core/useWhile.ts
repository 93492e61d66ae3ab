import { useEffect, useEffectEvent } from "react";

/** Runs a flow as long as something is so: `useWhile(isConnected, polling)`. */
export function useWhile(isSo: boolean, { run, stop }: { run(): void; stop(): void }) {
  const start = useEffectEvent(run);
  useEffect(() => {
    if (!isSo) return;
    start();
    return stop;
  }, [isSo, stop]);
}
