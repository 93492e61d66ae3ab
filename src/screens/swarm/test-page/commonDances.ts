import { recordsOf, trimmedText } from "@/core/fromOutside";

export type Dance = { id: string; name: string; rc_mapping: string };

const dancesIn = (list: unknown) =>
  recordsOf(list).map((dance): Dance => {
    const mapping = trimmedText(dance.rc_mapping);
    return { id: String(dance.id), name: trimmedText(dance.name) || mapping, rc_mapping: mapping };
  });

/**
 * The dances that all robots know, with the names that the first robot reports. Robots without any dances are ignored.
 */
export function commonDances(lists: unknown[]) {
  const [first = [], ...others] = lists.map(dancesIn).filter((dances) => dances.length > 0);
  return first.filter(({ id }) => others.every((dances) => dances.some((dance) => dance.id === id)));
}
