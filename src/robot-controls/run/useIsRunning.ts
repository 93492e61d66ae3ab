import { useRobotStore } from "@/robot-link";

import { runOf, useHand } from "../hand/takeRobot";
import { useRobotTask } from "./robotTask";
import { isReported } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports, or the robot walks a route. */
export function useIsRunning() {
  const isOwn = !!useHand(runOf);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  const isWalking = useRobotTask(({ dropRoute }) => !!dropRoute);
  return isOwn || isAnybodys || isWalking;
}
