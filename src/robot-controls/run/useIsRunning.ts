import { useRobotStore } from "@/robot-link";

import { isRunning } from "./createRunFollower";
import { useRuns } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports. */
export function useIsRunning() {
  const isOwn = useRuns(({ runs }) => runs.length > 0);
  const isReported = useRobotStore(({ robot }) => isRunning(robot));
  return isOwn || isReported;
}
