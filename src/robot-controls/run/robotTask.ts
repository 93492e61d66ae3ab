import { create } from "zustand";

import { robotApi, useRobotStore } from "@/robot-link";

import { needStop } from "../stop/stopsInSight";

type RobotTask = {
  /** Ends the route that the robot walks, if it walks one. */
  dropRoute?: () => unknown;
};

/** What a stop or an exit would end only in part: the robot would go on with the next step, or the next goal. */
export const useRobotTask = create<RobotTask>(() => ({}));

/** Right behind what has ended a step: the robot drops the others, too, also of a task that it has begun by itself. */
export function dropTask() {
  robotApi.requestWorkflowStop().catch((error) => console.warn("[run] the task was not dropped", error));
  useRobotTask.getState().dropRoute?.();
}

let letGo = () => {};

/** The robot sets off on a route, and walks on when its screen is left: until `endRoute`, every screen has a stop. */
export function beginRoute(dropRoute: () => unknown) {
  letGo();
  const release = needStop();
  const { accid } = useRobotStore.getState().robot;
  const unsubscribe = useRobotStore.subscribe(({ robot }) => {
    // Another one walks no route, and would only fall.
    if (robot.accid && robot.accid !== accid) endRoute();
  });
  letGo = () => {
    unsubscribe();
    release();
  };
  useRobotTask.setState({ dropRoute });
}

export function endRoute() {
  letGo();
  letGo = () => {};
  useRobotTask.setState({ dropRoute: undefined });
}
