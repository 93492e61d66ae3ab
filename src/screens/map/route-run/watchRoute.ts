import { robotApi, robotNow } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";
import { NAVIGATING } from "@/robot-link/robotApi";

import { succeed } from "../answers";
import { isAnyActive, noticeRoute } from "./createRouteRun";

/** Watches for tours that were started by another tablet, or by the app before its restart. */
export const watchRoute = () =>
  pollRobot(async (accid) => {
    if (isAnyActive()) return;
    const status = await succeed(robotApi.requestSystemStatus());
    if (status.process_status !== NAVIGATING || isAnyActive() || robotNow().accid !== accid) return;
    const { loaded_task_name: route, loaded_map_name: map } = status;
    if (typeof route === "string" && typeof map === "string") noticeRoute(route, map, status);
  });
