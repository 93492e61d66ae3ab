import { create } from "zustand";

import { robotApi } from "@/robot-link";

/** Whether the robot goes through a smart task of the app: a stop or an exit ends only its step, and it would go on. */
export const useRobotTask = create<{ isGoingOn: boolean }>(() => ({ isGoingOn: false }));

/** Right behind what has ended a step: the robot drops the others, too. Tells whether there was a task. */
export function dropTask() {
  const { isGoingOn } = useRobotTask.getState();
  if (isGoingOn) robotApi.requestWorkflowStop().catch((error) => console.warn("[run] the task was not dropped", error));
  return isGoingOn;
}
