import { useIsFocused } from "expo-router";

import type { RequestOptions } from "@/core/http/request";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import { getManualTeachList } from "../cloud/contentApi";
import { type HubTeachingRow, rowsOf } from "../cloud/rows";
import { teachingsOf } from "../works/toWorkItem";
import { loadDanceUserWorks } from "../works/userWorks";
import { useLoadedList } from "./useLoadedList";
import { readIsOnline, useNetworkStatus } from "./useNetworkStatus";

/** The user's choreographies and imitations for robots like the connected one. */
export function useUserDanceList() {
  const { userId, token } = useAccount();
  return useUserList("loadDanceUserWorks", !!userId && !!token, (robotType, options) =>
    loadDanceUserWorks({ robotType, userId }, options),
  );
}

/** The motions that the user has taught such a robot. Whose they are, the server knows by the login. */
export const useManualTeachList = () =>
  useUserList("getManualTeachList", true, async (robotType, options) =>
    teachingsOf(rowsOf<HubTeachingRow>(await getManualTeachList(robotType, options))),
  );

type Quiet = Pick<RequestOptions, "signal" | "silent">;

/** Loads at each return to the screen, and once the internet is back. */
function useUserList<Item>(
  name: string,
  isWanted: boolean,
  load: (robotType: string, options: Quiet) => Promise<Item[]>,
) {
  const robotType = useRobotStore(({ robot }) => resolveRobotTypeFromAccid(robot.accid));
  const { userId, token } = useAccount();
  const { returns } = useNetworkStatus();
  const isFocused = useIsFocused();
  return useLoadedList({
    name,
    subject: `${robotType} ${token && userId}`,
    isWanted: isFocused && isWanted,
    moment: `${token} ${returns}`,
    // On a robot's network there is mostly no internet: the list itself says so, and no notice at each return.
    load: async (signal) => load(robotType, { signal, silent: !(await readIsOnline()) }),
  });
}

function useAccount() {
  const userId = useUserStore(({ phonenumber }) => phonenumber?.trim() ?? "");
  const token = useUserStore((state) => state.token);
  return { userId, token };
}
