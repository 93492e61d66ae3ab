import { useState } from "react";

import { useFlow } from "@/core/flow";

type Result<Item> = { items: Item[]; hasFailed: boolean };

/** A list that can be loaded anew; only the newest load counts. One that has failed is empty and says so. */
export function useLoadedList<Item>(name: string) {
  const [{ items, hasFailed }, setResult] = useState<Result<Item>>({ items: [], hasFailed: false });
  const { run, stop, isRunning } = useFlow(async (step, load: (signal: AbortSignal) => Promise<Item[]>) => {
    try {
      const loaded = await step(load(step.signal));
      setResult({ items: loaded, hasFailed: false });
    } catch (error) {
      console.warn(`[works] ${name} not loaded`, error);
      setResult({ items: [], hasFailed: true });
    }
  });
  const clear = () => {
    stop();
    setResult({ items: [], hasFailed: false });
  };
  return { items, hasFailed, isLoading: isRunning, load: run, stop, clear };
}
