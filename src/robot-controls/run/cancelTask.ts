import { robotApi } from "@/robot-link";
import type { OpenApi } from "@/robot-link/robotApi";

/**
 * In milliseconds. With a shorter timeout, a silent robot would count as lost, and the link would end while a stop
 * still waits for its answer.
 */
const TIMEOUT_MS = 60_000;
const drop = (dropping: Promise<unknown>) =>
  void dropping.catch((error) => console.warn("[run] the task or route was not cancelled", error));

/**
 * A stop or an exit does not end these: the robot would go on with the next step of its task or, once it stands again,
 * with its route. This also ends what the robot does by itself or for another tablet.
 */
export const cancelTask = (robot: OpenApi = robotApi) => drop(robot.requestWorkflowStop());
export const cancelRoute = (robot: OpenApi = robotApi) => drop(robot.requestCancelNavi(TIMEOUT_MS));
