import { useEffect } from "react";

import { useRobotStore } from "@/robot-link";

import { useHand } from "../hand/useHand";
import { useStops } from "../stop/stops";
import { isReported, useExited } from "./runs";

/** Whether a run covers the app: one of the app's own, or one that the robot reports, whoever started it. */
export function useCovering() {
  const run = useHand((hand) => hand.run);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  const isExited = useExited((exited) => exited.isExited);
  const isStopped = useStops(({ isReportDue }) => isReportDue);

  const isCovering = !!run || (isAnybodys && !isExited && !isStopped);
  // A new run: nothing may lie over its stop.
  useEffect(() => {
    if (isCovering) useStops.setState({ isTold: false });
  }, [isCovering, run]);
  return isCovering;
}
