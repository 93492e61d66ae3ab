import { useIsFocused } from "expo-router";

import type { CallOptions } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";

import { useOwner } from "../ownerNow";
import { loadDanceUserWorks, loadTeachings } from "../works/userWorks";
import { type LoadedList, useLoadedList } from "./useLoadedList";
import { readIsOnline, useNetworkStatus } from "./useNetworkStatus";

/** The user's choreographies and imitations for the type of the connected robot. */
export const useUserDanceList = () =>
  useOwnWorks({ name: "loadDanceUserWorks", needsAccount: true, load: loadDanceUserWorks });

export const useManualTeachList = () => useOwnWorks({ name: "getManualTeachList", load: loadTeachings });

/** The user whose works are listed, and the robot type for which they are listed. */
export type Owner = { robotType: string; userId: string };
type UserList<Item> = Pick<LoadedList<Item>, "name" | "keepsItems" | "onFailure"> & {
  /** The kind of works, if the user can switch between kinds. Results for another kind are never shown. */
  kind?: string;
  /** If true, the list is only loaded while a user is signed in. */
  needsAccount?: boolean;
  load: (owner: Owner, options: CallOptions, show: (items: Item[]) => void) => Promise<Item[]>;
};

/** Loads the list whenever the user returns to the screen, and when the internet is back. */
export function useOwnWorks<Item>({ kind = "", needsAccount = false, load, ...list }: UserList<Item>) {
  const { robotType, userId } = useOwner();
  const token = useUserStore((state) => state.token);
  const { returns } = useNetworkStatus();
  const isFocused = useIsFocused();
  return useLoadedList<Item>({
    ...list,
    subject: `${robotType} ${token && userId} ${kind}`,
    isWanted: isFocused && (!needsAccount || (!!userId && !!token)),
    reloadKey: `${token} ${returns}`,
    // A robot's Wi-Fi usually has no internet. The list itself shows the error, so there is no toast at each return to
    // the screen.
    load: async (signal, show) => load({ robotType, userId }, { signal, silent: !(await readIsOnline()) }, show),
  });
}
