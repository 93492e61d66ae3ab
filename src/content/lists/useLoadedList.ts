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
  /**
   * Nothing, when the reply has told nothing of the list: then it stays as it was. `show` puts into sight what is known
   * before all is.
   */
  load: (signal: AbortSignal, show: (items: Item[]) => void) => Promise<Item[] | undefined>;
  /** Tells the user that the list could not be loaded. It then keeps what it had. */
  onFailure?: () => void;
};
type Result<Item> = { subject?: string; items: Item[]; hasFailed: boolean };

const nothing = { items: [], hasFailed: false };

/** Keeps a list up to date; only the newest load counts. One that could not be loaded is empty, and says so. */
export function useLoadedList<Item>({ name, subject, isWanted, moment, load, onFailure }: Loading<Item>) {
  const [result, setResult] = useState<Result<Item>>(nothing);
  const { run, stop, isRunning } = useFlow(async (step) => {
    const failed = { subject, items: [], hasFailed: true };
    /** What was known before stays. */
    const keep = () => setResult((last) => (last.subject === subject ? last : failed));
    step.atEnd((ending) => ending === "stopped" && keep());
    const show = (items: Item[]) => setResult({ subject, items, hasFailed: false });
    try {
      const items = await step(load(step.signal, (known) => void (step.signal.aborted || show(known))));
      if (items) show(items);
      else keep();
    } catch (error) {
      console.warn(`[console] ${name} failed`, error);
      setResult((last) => (onFailure && last.subject === subject ? { ...last, hasFailed: true } : failed));
      onFailure?.();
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
    /** What is known stays in sight while it is loaded anew. */
    isLoading: (isRunning && items.length === 0) || (isWanted && !isKnown),
    reload,
    /** Takes out what has just been deleted, without waiting for the next load. */
    drop: (isGone: (item: Item) => boolean) =>
      setResult((last) => ({ ...last, items: last.items.filter((item) => !isGone(item)) })),
    /** For when the address of a file was refused. Without internet there is no other. */
    renew: async () => void ((await readIsOnline()) && reload()),
  };
}
