import { useRobotStore } from "@/robot-link";

import { isReported, useRuns } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports. */
export function useIsRunning() {
  const isOwn = useRuns(({ runs }) => runs.length > 0);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  return isOwn || isAnybodys;
}
