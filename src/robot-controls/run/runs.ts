import { useEffect } from "react";
import { create } from "zustand";

import { agrees, robotApi, robotNow, useRobotStore } from "@/robot-link";
import type { Robot } from "@/robot-link/useRobotStore";

import { isPerforming } from "../hand/modes";
import { renounceOrders } from "../hand/orders";
import { useHand } from "../hand/useHand";
import { holdStill, useStops } from "../stop/stops";
import { dropRoute, dropTask } from "./dropTask";

/** Whether a work runs on the robot, whoever started it. */
export const isReported = (robot: Robot = robotNow()) =>
  robot.isConnected && isPerforming(robot) && (robot.currentState === "Menu" || robot.currentState === "VideoMimic");

/** A run that goes on after its exit for longer is covered again. */
const ECHO_MS = 4_000;
let timer: ReturnType<typeof setTimeout>;
/** The user has exited what the robot still reports: that is not covered. */
const useExited = create(() => ({ isExited: false }));
const forget = () => useExited.setState({ isExited: false });
useRobotStore.subscribe(({ robot }) => void (isReported(robot) || forget()));

/** Ends what the robot is doing, and the hold for which it does that by now. Tells whether the robot has obeyed. */
export async function exitRun() {
  const { hold } = useHand.getState();
  const wasReported = isReported();
  const answered = holdStill();
  const interrupt = () => robotApi.requestInterruptActionJoystick();
  const interrupting = agrees(interrupt());
  // Not after the answer: by then, the robot may be at its next step.
  dropTask();
  dropRoute();
  // The answer may be lost, but not what the robot reports; one that has not begun yet may still do so.
  const isExited = (await interrupting) || (wasReported && robotNow().isConnected && !isReported());
  if (isExited) {
    if (useHand.getState().hold === hold) renounceOrders(interrupt);
    hold?.end("exit");
    clearTimeout(timer);
    timer = setTimeout(forget, ECHO_MS);
    // A run that has begun since then is covered as before.
    useExited.setState({ isExited: isReported() && !useHand.getState().run });
  }
  answered();
  return isExited;
}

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
