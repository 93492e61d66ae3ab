import { useRobotStore } from "@/robot-link";

import { useRobotTask } from "./robotTask";
import { isReported, useRuns } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports, or the robot walks a route. */
export function useIsRunning() {
  const isOwn = useRuns(({ runs }) => runs.length > 0);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  const isWalking = useRobotTask(({ dropRoute }) => !!dropRoute);
  return isOwn || isAnybodys || isWalking;
}
