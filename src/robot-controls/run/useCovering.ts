import { useEffect } from "react";

import { useRobotStore } from "@/robot-link";

import { runOf, useHand } from "../hand/hold";
import { useStops } from "../stop/stops";
import { heedEcho, isReported, useRuns } from "./runs";

/** Whether a run covers the app: one of the app's own, or one that the robot reports, whoever started it. */
export function useCovering() {
  const robot = useRobotStore((state) => state.robot);
  const echo = useRuns((state) => state.echo);
  const run = useHand(runOf);
  useEffect(heedEcho, [robot]);

  const isCovering = !!run || (isReported(robot) && echo === "none");
  // A new run: nothing may lie over its stop.
  useEffect(() => {
    if (isCovering) useStops.setState({ isTold: false });
  }, [isCovering, run]);
  return isCovering;
}
