import { useEffect } from "react";
import { create } from "zustand";

import { isAccepted, robotApi, robotNow, useRobotStore } from "@/robot-link";
import type { Robot } from "@/robot-link/useRobotStore";

import { isPerforming } from "../activity/modes";
import { forbidLateOrders } from "../activity/orders";
import { useActivity } from "../activity/useActivity";
import { countUnansweredStop, useStops } from "../stop/stops";
import { cancelRoute, cancelTask } from "./cancelTask";

/** Whether the robot is performing a work, no matter who started it. */
export const reportsRun = (robot: Robot = robotNow()) =>
  robot.isConnected && isPerforming(robot) && (robot.currentState === "Menu" || robot.currentState === "VideoMimic");

/** In milliseconds. If the robot still reports the run this long after its exit, the run covers the app again. */
const STILL_REPORTED_MS = 4_000;
let timer: ReturnType<typeof setTimeout>;
/** `isExited`: the robot still reports a run that the user has exited. This run no longer covers the app. */
const useExited = create(() => ({ isExited: false }));
const forgetExit = () => useExited.setState({ isExited: false });
useRobotStore.subscribe(({ robot }) => void (reportsRun(robot) || forgetExit()));

/** Ends what the robot is performing, and the hold of that job. Resolves to whether the robot has obeyed. */
export async function exitRun() {
  const { hold } = useActivity.getState();
  const wasReported = reportsRun();
  const answered = countUnansweredStop();
  const interrupt = () => robotApi.requestInterruptActionJoystick();
  // Called before the exit is sent, since the robot may start an order before it answers.
  forbidLateOrders(interrupt);
  const interrupting = isAccepted(interrupt());
  // These commands do not wait for the answer to the first one: the robot might start its next step meanwhile.
  cancelTask();
  cancelRoute();
  // If the answer is lost, the exit counts as successful if the robot no longer reports the run. A run that was not
  // reported yet may still begin.
  const isExited = (await interrupting) || (wasReported && robotNow().isConnected && !reportsRun());
  if (isExited) {
    hold?.end("exit");
    clearTimeout(timer);
    timer = setTimeout(forgetExit, STILL_REPORTED_MS);
    // A run that has started since then covers the app as usual.
    useExited.setState({ isExited: reportsRun() && !useActivity.getState().run });
  } else hold?.endIfPreparing();
  answered();
  return isExited;
}

/** Whether a run covers the app: one of the app's own, or any other that the robot reports. */
export function useIsCoveredByRun() {
  const run = useActivity((activity) => activity.run);
  const isRunReported = useRobotStore(({ robot }) => reportsRun(robot));
  const isExited = useExited((exited) => exited.isExited);
  const isStopped = useStops(({ isReportDue }) => isReportDue);

  const isCovering = !!run || (isRunReported && !isExited && !isStopped);
  // When a run starts, this closes the "Robot E-Stopped" dialog: nothing may cover the stop slider.
  useEffect(() => {
    if (isCovering) useStops.setState({ isDialogOpen: false });
  }, [isCovering, run]);
  return isCovering;
}
