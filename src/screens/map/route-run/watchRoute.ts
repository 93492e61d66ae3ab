import { robotApi, robotNow } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { isAnyActive, noticeRoute } from "./createRouteRun";

/**
 * A robot on its way has a stop on every screen, and whoever takes it ends its route, also if another tablet has sent it
 * off, or the app before its restart.
 */
export const watchRoute = () =>
  pollRobot(async (accid) => {
    if (isAnyActive()) return;
    const account = await succeed(robotApi.requestSystemStatus());
    if (account.process_status !== NAVIGATING || isAnyActive() || robotNow().accid !== accid) return;
    const { loaded_task_name: route, loaded_map_name: map } = account;
    if (typeof route === "string" && typeof map === "string") noticeRoute(route, map, account);
  });
