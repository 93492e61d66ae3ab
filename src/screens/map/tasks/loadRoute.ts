import { robotApi } from "@/robot-link";

import { TIMEOUT_MS, requireSuccess } from "../answers";

/** Routes that were saved after the robot may have loaded them: it would still walk the old version. */
const outdated = new Set<string>();
export const markRouteOutdated = (name: string) => void outdated.add(name);
export const isOutdated = (name: string) => outdated.has(name);

/** Makes the robot load a route of its map, in the version that was saved last. */
export async function loadRoute(name: string, robot: Pick<typeof robotApi, "requestLoadTask"> = robotApi) {
  await requireSuccess(robot.requestLoadTask(name, TIMEOUT_MS));
  outdated.delete(name);
}
