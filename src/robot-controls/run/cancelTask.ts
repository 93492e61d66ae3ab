import { robotApi } from "@/robot-link";
import type { OpenRobotApi } from "@/robot-link/robotApi";

/**
 * In milliseconds. With a shorter timeout, a silent robot would count as lost, and the link would end while a stop
 * still waits for its answer.
 */
const TIMEOUT_MS = 60_000;
const logFailure = (reply: Promise<unknown>) =>
  void reply.catch((error) => console.warn("[run] the task or route was not cancelled", error));

/**
 * A stop or an exit alone ends neither a smart task nor a tour: the robot would continue with the next step of its task
 * or, once it stands again, with its route. These commands also end missions that the app has not started.
 */
export const cancelTask = (robot: OpenRobotApi = robotApi) => logFailure(robot.requestWorkflowStop());
export const cancelRoute = (robot: OpenRobotApi = robotApi) => logFailure(robot.requestCancelNavi(TIMEOUT_MS));
