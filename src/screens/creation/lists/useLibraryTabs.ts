import { useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect, useState } from "react";

import { type DanceFilter, setPendingDanceFilter, usePendingDanceFilter } from "@/content/pendingDanceFilter";
import { useRobotAbilities } from "@/robot-link";

export type LibraryTab = "dance" | "smart";

const tabOf = (param?: string): LibraryTab => (param === "smart" ? "smart" : "dance");
const filterOf = (param?: string): DanceFilter => (param === "imitate" || param === "manual" ? param : "choreograph");

/** Selects the library and the kind of works. Both may change when the user returns to the screen. */
export function useLibraryTabs() {
  const params = useLocalSearchParams<{ tab?: string; danceFilter?: string }>();
  const { hasSmartTasks, learnsMotions } = useRobotAbilities();
  const [tab, setTab] = useState(() => tabOf(params.tab));
  const [filter, setFilter] = useState(() => filterOf(params.danceFilter));

  const isFocused = useIsFocused();
  const [wasFocused, setWasFocused] = useState(isFocused);
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused);
    if (isFocused && params.tab) setTab(tabOf(params.tab));
  }
  // A tool has just stored a work of this kind, so the library shows this kind.
  const pending = usePendingDanceFilter((state) => state.pending);
  if (isFocused && pending && pending !== filter && learnsMotions) setFilter(pending);
  useEffect(() => {
    if (isFocused && pending) setPendingDanceFilter(undefined);
  }, [isFocused, pending]);

  // A robot that has no smart tasks, or learns no motions, may have connected.
  if (!hasSmartTasks && tab === "smart") setTab("dance");
  if (!learnsMotions && filter !== "choreograph") setFilter("choreograph");

  return {
    tab,
    filter,
    tabs: hasSmartTasks ? (["dance", "smart"] as const) : (["dance"] as const),
    filters: learnsMotions ? (["choreograph", "imitate", "manual"] as const) : (["choreograph"] as const),
    showTab(next: LibraryTab) {
      setTab(next);
      if (next === "dance") setFilter("choreograph");
    },
    showFilter: setFilter,
  };
}
