import { robotApi } from "@/robot-link";

import { PATIENCE_MS, succeed } from "../answers";

/** Saved since the robot may have loaded them: it would still walk them as they were. */
const outdated = new Set<string>();
export const outdateRoute = (name: string) => void outdated.add(name);
export const isOutdated = (name: string) => outdated.has(name);

/** Has the robot load a route of its map, as it was saved last. */
export async function loadRoute(name: string, robot: Pick<typeof robotApi, "requestLoadTask"> = robotApi) {
  await succeed(robot.requestLoadTask(name, PATIENCE_MS));
  outdated.delete(name);
}
