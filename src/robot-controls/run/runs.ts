import { create } from "zustand";

import { useRobotStore } from "@/robot-link";

import { runOf, useHand } from "../hand/hold";

type Runs = {
  /**
   * The last signs of a run that the user has ended: they are not covered. A robot that was stopped within a second
   * reports its run only afterwards, so that its echo is "awaited" before it is "heard".
   */
  echo: "none" | "awaited" | "heard";
};

const ECHO = 4_000;
let timer: ReturnType<typeof setTimeout>;

export const useRuns = create<Runs>(() => ({ echo: "none" }));

/** The robot has ended at an exit what it did for `hold`, unless that was over before. */
export function exitRun(hold = useHand.getState().hold) {
  if (useHand.getState().hold === hold) hold?.end("exit");
  awaitEcho();
}

/** The robot has ended what it ran; `isUnheard`: before it had reported that. */
export function awaitEcho(isUnheard = false) {
  // One that has begun since then is covered as before.
  if (runOf(useHand.getState())) return;
  clearTimeout(timer);
  timer = setTimeout(giveUpEcho, ECHO);
  useRuns.setState({ echo: isUnheard ? "awaited" : "heard" });
  heedEcho();
}

/** To be called at each report of the robot. */
export function heedEcho() {
  if (isReported()) {
    if (useRuns.getState().echo === "awaited") useRuns.setState({ echo: "heard" });
  } else if (useRuns.getState().echo === "heard") endEcho();
}

/** A run that goes on after all is covered again; but a robot that lies stopped runs nothing, whatever it reports. */
function giveUpEcho() {
  const isStopped = useRobotStore.getState().robot.robotStatus === "Damped";
  if (!isStopped || useRuns.getState().echo === "awaited") endEcho();
}
function endEcho() {
  clearTimeout(timer);
  useRuns.setState({ echo: "none" });
}

type Robot = { isConnected: boolean; controllerSequenceState: string; currentState: string };

/** Whether a work runs on the robot, whoever started it. */
export const isReported = (robot: Robot = useRobotStore.getState().robot) =>
  robot.isConnected &&
  robot.controllerSequenceState === "running" &&
  (robot.currentState === "Menu" || robot.currentState === "VideoMimic");
