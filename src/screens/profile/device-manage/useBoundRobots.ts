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
  // A robot without a serial number can't be used.
  return list.map((robot) => fieldsOf(robot, "string", "number")).filter(isBoundRobot);
}

const isBoundRobot = (robot: object): robot is BoundRobot =>
  "sn" in robot && !!robot.sn && typeof robot.sn === "string";

const connectedFirst = (robots: BoundRobot[], accid: string) => [
  ...robots.filter(({ sn }) => sn === accid),
  ...robots.filter(({ sn }) => sn !== accid),
];

/** The user's robots, and the selected one. */
export function useBoundRobots() {
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  /** Undefined until the first load has ended. */
  const [list, setList] = useState<BoundRobot[] | "failed">();
  const [isRefresh, setIsRefresh] = useState(false);
  const [selectedSn, select] = useState<string>();
  const robots = connectedFirst(Array.isArray(list) ? list : [], accid);

  /** A new load ends the previous one, whose list would be outdated. */
  const loading = useFlow(async (step, isRefresh: boolean) => {
    setIsRefresh(isRefresh);
    try {
      setList(await step(fetchRobots()));
      if (isRefresh) toastApi.success(t("profile.deviceManage.refreshSuccess"));
    } catch {
      toastApi.error(t(`profile.deviceManage.${isRefresh ? "refreshFailed" : "loadListFailed"}`));
      if (!isRefresh || !list) setList("failed");
    }
  });
  const load = () => loading.run(false);
  const loadFirst = useEffectEvent(load);
  useEffect(() => loadFirst(), []);

  return {
    robots,
    isEmpty: !!list && robots.length === 0,
    hasFailed: list === "failed",
    selected: robots.find(({ sn }) => sn === selectedSn) ?? robots.at(0),
    select,
    load,
    isLoading: loading.isRunning && !isRefresh,
    /** Loads the list again, while the previous list stays visible. */
    refresh: () => loading.run(true),
    isRefreshing: loading.isRunning && isRefresh,
  };
}
