import { useEffect, useEffectEvent } from "react";

import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import type { WorkItem } from "../works/WorkItem";
import { loadOfficialActions, loadOfficialDances } from "./loadOfficialWorks";
import { useLoadedList } from "./useLoadedList";
import { useNetworkStatus } from "./useNetworkStatus";

const loaders = { dances: loadOfficialDances, motions: loadOfficialActions };

/** What the connected robot can perform by itself; the list stays while the robot is gone. */
export function useOfficialWorks(kind: keyof typeof loaders) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const language = useLocaleStore(({ locale }) => locale);
  const { isOnline } = useNetworkStatus();
  const list = useLoadedList<WorkItem>(kind);

  const start = useEffectEvent(() => list.load(() => loaders[kind]({ accid, language, isOnline })));
  const stop = useEffectEvent(list.stop);
  useEffect(() => {
    if (!isConnected) return;
    start();
    return () => stop();
  }, [isConnected, accid, language, isOnline]);
  return list;
}
