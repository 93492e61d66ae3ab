import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { fieldsOf } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";
import { type BoundRobot, getRobotList } from "@/robot-link/binding";
import { useTranslation } from "@/texts";

async function fetchRobots(): Promise<BoundRobot[]> {
  const list: unknown = (await getRobotList()).data?.list ?? [];
  if (!Array.isArray(list)) throw new Error("The registry sent no list");
  // Without a serial number, nothing can be told or done about a robot.
  return list.map((robot) => fieldsOf(robot, "string", "number")).filter(isBoundRobot);
}

const isBoundRobot = (robot: object): robot is BoundRobot =>
  "sn" in robot && !!robot.sn && typeof robot.sn === "string";

const connectedFirst = (robots: BoundRobot[], accid: string) => [
  ...robots.filter(({ sn }) => sn === accid),
  ...robots.filter(({ sn }) => sn !== accid),
];

/** The user's robots, and the one that is looked at. */
export function useBoundRobots() {
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  /** Absent until the first load has ended. */
  const [list, setList] = useState<BoundRobot[] | "failed">();
  const [selectedSn, select] = useState<string>();
  const robots = connectedFirst(Array.isArray(list) ? list : [], accid);

  const refreshing = useFlow(async (step) => {
    try {
      setList(await step(fetchRobots()));
      toastApi.success(t("profile.deviceManage.refreshSuccess"));
    } catch {
      toastApi.error(t("profile.deviceManage.refreshFailed"));
    }
  });
  const loading = useFlow(async (step) => {
    // Its list would be older than the one that is fetched now.
    refreshing.stop();
    try {
      setList(await step(fetchRobots()));
    } catch {
      toastApi.error(t("profile.deviceManage.loadListFailed"));
      setList("failed");
    }
  });
  const loadFirst = useEffectEvent(() => loading.run());
  useEffect(() => loadFirst(), []);

  return {
    robots,
    isEmpty: !!list && robots.length === 0,
    hasFailed: list === "failed",
    selected: robots.find(({ sn }) => sn === selectedSn) ?? robots.at(0),
    select,
    load: loading.run,
    isLoading: loading.isRunning,
    refresh: refreshing.run,
    isRefreshing: refreshing.isRunning,
  };
}
