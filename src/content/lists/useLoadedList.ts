import { useState } from "react";

import { useFlow } from "@/core/flow";
import { useWhile } from "@/core/useWhile";

import { readIsOnline } from "./useNetworkStatus";

export type LoadedList<Item> = {
  /** The name of the list in the log. */
  name: string;
  /** Whose list this is, such as a robot's. Items that were loaded for another subject are never shown. */
  subject: string;
  /** While this is false, nothing is loaded, and a running load is cancelled. */
  isWanted: boolean;
  /** The list is loaded again whenever this text changes. */
  reloadKey: string;
  /** This function can call `show` to display a part of the list early. */
  load: (signal: AbortSignal, show: (items: Item[]) => void) => Promise<Item[]>;
  /** If true, the list keeps its items after a failed load. Otherwise, the list becomes empty. */
  keepsItems?: boolean;
  onFailure?: () => void;
};
type Result<Item> = { subject?: string; items: Item[]; hasFailed: boolean };

const nothing: Result<never> = { items: [], hasFailed: false };

/** Keeps a list up to date. A new load replaces one that is still running. */
export function useLoadedList<Item>(list: LoadedList<Item>) {
  const { name, subject, isWanted, reloadKey, load, keepsItems = false, onFailure } = list;
  const [result, setResult] = useState<Result<Item>>(nothing);
  const { run, stop, isRunning } = useFlow(async (step) => {
    const failed = { subject, items: [], hasFailed: true };
    /** After a cancelled load, the list keeps its items. A list that has never loaded counts as failed. */
    const keep = () => setResult((previous) => (previous.subject === subject ? previous : failed));
    step.atEnd((ending) => ending === "stopped" && keep());
    const show = (items: Item[]) => setResult({ subject, items, hasFailed: false });
    try {
      show(await step(load(step.signal, (known) => void (step.signal.aborted || show(known)))));
    } catch (error) {
      console.warn(`[console] ${name} failed`, error);
      setResult((previous) => ({
        ...(keepsItems && previous.subject === subject ? previous : failed),
        hasFailed: true,
      }));
      onFailure?.();
    }
  });
  const [reloads, setReloads] = useState(0);
  useWhile(isWanted, { run, stop }, [subject, reloadKey, reloads].join());

  const isKnown = result.subject === subject;
  const { items, hasFailed } = isKnown ? result : nothing;
  const reload = () => setReloads((previous) => previous + 1);
  return {
    items,
    hasFailed,
    /** False while a list that has items is being reloaded. */
    isLoading: (isRunning && items.length === 0) || (isWanted && !isKnown),
    reload,
    /** Removes deleted items at once, without waiting for the next load. */
    drop: (isGone: (item: Item) => boolean) =>
      setResult((previous) => ({ ...previous, items: previous.items.filter((item) => !isGone(item)) })),
    /**
     * Call this when the address of a file has expired: a reloaded list has new addresses. Without internet, the list
     * stays as it is.
     */
    renew: async () => void ((await readIsOnline()) && reload()),
  };
}
