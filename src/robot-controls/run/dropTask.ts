import { robotApi } from "@/robot-link";

const drop = (dropping: Promise<unknown>) => void dropping.catch((error) => console.warn("[run] not dropped", error));

/**
 * What a stop or an exit would end only in part: the robot would go on with the next step of its task, or once it stands
 * again, with its route. Both go, also those that it does by itself or for another tablet.
 */
export const dropTask = () => drop(robotApi.requestWorkflowStop());
export const dropRoute = () => drop(robotApi.requestCancelNavi());
