import { useEffect, useState } from "react";

import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useStops, watchStops } from "../stop/stopRobot";
import { createRunFollower } from "./createRunFollower";
import { useRobotTask } from "./robotTask";
import { heedEcho, isReported, useRuns } from "./runs";

async function requestWalkMode() {
  // The end of a run may be reported before the answer to the stop that has ended it.
  if (useStops.getState().unanswered > 0) return;
  const wasStopped = watchStops();
  // A smart task has its own next step.
  await until(useRobotTask, ({ isGoingOn }) => !isGoingOn);
  if (await wasStopped()) return;
  robotApi.requestSetWalkMode().catch((error) => console.warn("[run] no walk mode after the run", error));
}

/** Whether a run covers the app: one of the app's own, or one that the robot reports, whoever started it. */
export function useCovering() {
  const robot = useRobotStore((state) => state.robot);
  const { runs, echo } = useRuns();
  const stops = useStops(({ done }) => done);
  const [follow] = useState(() => createRunFollower(robot.controllerSequenceState, requestWalkMode));
  useEffect(() => {
    follow(robot, { isOwned: runs.length > 0 || echo !== "none", stops });
    heedEcho();
  }, [follow, robot, runs, echo, stops]);

  const isCovering = runs.length > 0 || (isReported(robot) && echo === "none");
  // A new run: nothing may lie over its stop.
  useEffect(() => {
    if (isCovering) useStops.setState({ isTold: false });
  }, [isCovering, runs]);
  return isCovering;
}
