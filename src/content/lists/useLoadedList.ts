import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";

import { readIsOnline } from "./useNetworkStatus";

type Loading<Item> = {
  /** For the log. */
  name: string;
  /** Whose list it is, such as a robot's: what was loaded of another one is never shown. */
  subject: string;
  /** Nothing is asked for until then, and a load that is no longer wanted is given up. */
  isWanted: boolean;
  /** With each other moment, the list is loaded anew. */
  moment: string;
  load: (signal: AbortSignal) => Promise<Item[]>;
};
type Result<Item> = { subject?: string; items: Item[]; hasFailed: boolean };

const nothing = { items: [], hasFailed: false };

/** Keeps a list up to date; only the newest load counts. One that could not be loaded is empty, and says so. */
export function useLoadedList<Item>({ name, subject, isWanted, moment, load }: Loading<Item>) {
  const [result, setResult] = useState<Result<Item>>(nothing);
  const { run, stop, isRunning } = useFlow(async (step) => {
    const failed = { subject, items: [], hasFailed: true };
    // What was known before stays.
    step.atEnd((ending) => ending === "stopped" && setResult((last) => (last.subject === subject ? last : failed)));
    try {
      setResult({ subject, items: await step(load(step.signal)), hasFailed: false });
    } catch (error) {
      console.warn(`[console] ${name} failed`, error);
      setResult(failed);
    }
  });
  const [wishes, setWishes] = useState(0);
  const start = useEffectEvent(run);
  const giveUp = useEffectEvent(stop);
  useEffect(() => {
    if (!isWanted) return;
    start();
    return () => giveUp();
  }, [isWanted, subject, moment, wishes]);

  const isKnown = result.subject === subject;
  const { items, hasFailed } = isKnown ? result : nothing;
  const reload = () => setWishes((last) => last + 1);
  return {
    items,
    hasFailed,
    isLoading: isRunning || (isWanted && !isKnown),
    reload,
    /** For when the address of a file was refused. Without internet there is no other. */
    renew: async () => void ((await readIsOnline()) && reload()),
  };
}
