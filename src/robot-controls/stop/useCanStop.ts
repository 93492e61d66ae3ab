import { useRobotStore } from "@/robot-link";

import { useStops } from "./stops";

/** Not while the robot reports that it is stopped, or is about to. */
export function useCanStop() {
  const isDamped = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const isReportDue = useStops((stops) => stops.isReportDue);
  return !isDamped && !isReportDue;
}
