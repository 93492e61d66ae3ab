import { robotApi, useRobotStore } from "@/robot-link";
import { onEachLink } from "@/robot-link/onEachLink";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { openRouteRun } from "./createRouteRun";

/** A robot may have walked on while the app was restarted: it has a stop on every screen, too, and whoever takes it ends its route. */
export const watchRoute = () =>
  onEachLink(async (accid) => {
    const account = await succeed(robotApi.requestSystemStatus()).catch(() => undefined);
    if (account?.process_status !== NAVIGATING || useRobotStore.getState().robot.accid !== accid) return;
    const { loaded_task_name: route, loaded_map_name: map } = account;
    if (typeof route === "string" && typeof map === "string") openRouteRun(route, map).notice(account);
  });
