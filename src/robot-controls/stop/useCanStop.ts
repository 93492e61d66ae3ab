import { useRobotStore } from "@/robot-link";

import { useStops } from "./stopRobot";

/** Not while the robot reports that it is stopped, or the app tells so. */
export function useCanStop() {
  const isDamped = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const isTold = useStops((stops) => stops.isTold);
  return !isDamped && !isTold;
}
