import { watchMissions } from "@/robot-controls/hand/missions";
import { robotApi, robotNow } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { requireSuccess } from "../answers";
import { isAnyUnderWay, noticeRoute } from "./createRouteRun";

/** Watches for tours that were started by another tablet, or by the app before its restart. */
export const watchRoute = () =>
  watchMissions(async (accid) => {
    if (isAnyUnderWay()) return;
    const status = await requireSuccess(robotApi.requestSystemStatus());
    if (status.process_status !== NAVIGATING || isAnyUnderWay() || robotNow().accid !== accid) return;
    const { loaded_task_name: route, loaded_map_name: map } = status;
    if (typeof route === "string" && typeof map === "string") noticeRoute(route, map, status);
  });
