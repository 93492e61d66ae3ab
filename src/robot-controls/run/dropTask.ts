import { robotApi } from "@/robot-link";

/** Not so short that its silence ends the link, and with it the stop that still waits for its answer. */
const PATIENCE_MS = 60_000;
const drop = (dropping: Promise<unknown>) => void dropping.catch((error) => console.warn("[run] not dropped", error));

/**
 * What a stop or an exit would end only in part: the robot would go on with the next step of its task, or once it stands
 * again, with its route. Both go, also those that it does by itself or for another tablet.
 */
export const dropTask = () => drop(robotApi.requestWorkflowStop());
export const dropRoute = () => drop(robotApi.requestCancelNavi(PATIENCE_MS));
