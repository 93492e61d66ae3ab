import { useEffect, useEffectEvent, useState } from "react";

/** Returns the entries. Removed entries stay for another `ms` milliseconds, so that they can fade out. */
export function useDelayedRemoval<Item>(entries: Record<string, Item>, ms: number) {
  const [shown, setShown] = useState(entries);
  if (Object.keys(entries).some((id) => entries[id] !== shown[id])) setShown({ ...shown, ...entries });

  const gone = Object.keys(shown)
    .filter((id) => !(id in entries))
    .join();
  const forget = useEffectEvent(() => setShown(entries));
  useEffect(() => {
    const timer = setTimeout(forget, ms);
    return () => clearTimeout(timer);
  }, [gone, ms]);
  return ms > 0 ? shown : entries;
}
