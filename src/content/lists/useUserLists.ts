import { useIsFocused } from "expo-router";

import type { Quiet } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";

import { useOwner } from "../ownerNow";
import { loadDanceUserWorks, loadTeachings } from "../works/userWorks";
import { useLoadedList } from "./useLoadedList";
import { readIsOnline, useNetworkStatus } from "./useNetworkStatus";

/** The user's choreographies and imitations for robots like the connected one. */
export const useUserDanceList = () =>
  useUserList({ name: "loadDanceUserWorks", needsAccount: true, load: loadDanceUserWorks });

export const useManualTeachList = () => useUserList({ name: "getManualTeachList", load: loadTeachings });

export type Query = { robotType: string; userId: string };
type UserList<Item> = {
  /** For the log. */
  name: string;
  /** For a list that holds one kind of works at a time: those of another kind are never shown. */
  kind?: string;
  /** Without one, there is nothing to ask for. */
  needsAccount?: boolean;
  load: (query: Query, options: Quiet, show: (items: Item[]) => void) => Promise<Item[] | undefined>;
  onFailure?: () => void;
};

/** Loads at each return to the screen, and once the internet is back. */
export function useUserList<Item>(list: UserList<Item>) {
  const { name, kind = "", needsAccount = false, load, onFailure } = list;
  const { robotType, userId } = useOwner();
  const token = useUserStore((state) => state.token);
  const { returns } = useNetworkStatus();
  const isFocused = useIsFocused();
  return useLoadedList<Item>({
    name,
    subject: `${robotType} ${token && userId} ${kind}`,
    isWanted: isFocused && (!needsAccount || (!!userId && !!token)),
    moment: `${token} ${returns}`,
    // On a robot's network there is mostly no internet: the list itself says so, and no notice at each return.
    load: async (signal, show) => load({ robotType, userId }, { signal, silent: !(await readIsOnline()) }, show),
    onFailure,
  });
}
