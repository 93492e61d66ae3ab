import { useEffect, useEffectEvent } from "react";

/**
 * Runs a flow while the condition is true: `useWhile(isConnected, polling)`. When `key` changes, the flow starts again.
 */
export function useWhile(condition: boolean, { run, stop }: { run(): void; stop(): void }, key?: unknown) {
  const start = useEffectEvent(run);
  useEffect(() => {
    if (!condition) return;
    start();
    return stop;
  }, [condition, stop, key]);
}
