import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";

import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import { getManualTeachList } from "../cloud/contentApi";
import { type HubTeachingRow, rowsOf } from "../cloud/rows";
import { type DanceItem, filterUserDanceListByMineTab, sortByHubLastModified } from "../works/DanceItem";
import { hubDanceToWorkItem, teachingsOf } from "../works/toWorkItem";
import { loadDanceUserWorks } from "../works/userWorks";
import type { WorkItem } from "../works/WorkItem";
import { useLoadedList } from "./useLoadedList";
import { useNetworkStatus } from "./useNetworkStatus";

/** The user's works for the robot, loaded at each return to the screen and once the internet is back. */
export function useOwnWorks() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  const userId = useUserStore(({ phonenumber }) => phonenumber?.trim());
  const token = useUserStore((state) => state.token);
  const { isOnline } = useNetworkStatus();
  const isFocused = useIsFocused();
  const [round, setRound] = useState(0);
  const [wasOnline, setWasOnline] = useState(isOnline);
  if (wasOnline !== isOnline) {
    setWasOnline(isOnline);
    if (isOnline) setRound(round + 1);
  }
  const dances = useLoadedList<DanceItem>("own works");
  const teachings = useLoadedList<WorkItem>("teachings");

  const load = useEffectEvent(() => {
    const robotType = resolveRobotTypeFromAccid(accid);
    teachings.load(async (signal) =>
      teachingsOf(rowsOf<HubTeachingRow>(await getManualTeachList(robotType, { signal }))),
    );
    if (userId && token) dances.load((signal) => loadDanceUserWorks({ robotType, userId }, { signal }));
    else dances.clear();
  });
  const stop = useEffectEvent(() => {
    dances.stop();
    teachings.stop();
  });
  useEffect(() => {
    if (!isFocused) return;
    load();
    return () => stop();
  }, [isFocused, accid, userId, token, round]);

  const worksOf = (tab: "choreography" | "video_imitation") => ({
    ...dances,
    items: filterUserDanceListByMineTab(dances.items, tab).sort(sortByHubLastModified).map(hubDanceToWorkItem),
  });
  return {
    choreography: worksOf("choreography"),
    video_imitation: worksOf("video_imitation"),
    manual_teach: teachings,
    reload: () => setRound((last) => last + 1),
  };
}
