import { useEffect, useEffectEvent, useState } from "react";

/** The entries, and for `ms` more those that are gone, in the order in which they came: for what fades out. */
export function useLingering<Item>(entries: Record<string, Item>, ms: number) {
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
