import { create } from "zustand";

import { useRobotStore } from "@/robot-link";

/** What its owner does when the user has ended the run from the overlay. */
type Run = { onStop?: () => void; onExit?: () => void };

type Runs = {
  /** Those of the app, until their owner or the user ends them. */
  runs: Run[];
  /**
   * The last signs of a run that the user has ended: they are not covered. A robot that was stopped within a second
   * reports its run only afterwards, so that its echo is "awaited" before it is "heard".
   */
  echo: "none" | "awaited" | "heard";
};

const ECHO = 4_000;
let timer: ReturnType<typeof setTimeout>;

export const useRuns = create<Runs>(() => ({ runs: [], echo: "none" }));

/** Covers the app until the returned function is called. In a flow: `step.atEnd(coverRun({ … }))`. */
export function coverRun(handlers: Run = {}) {
  const run = { ...handlers };
  useRuns.setState(({ runs }) => ({ runs: [...runs, run] }));
  return () => uncover(run);
}
const uncover = (run: Run) => useRuns.setState(({ runs }) => ({ runs: runs.filter((other) => other !== run) }));

/** The robot has ended its runs. The owners of `ended` are told, unless theirs was over before. */
export function endRuns(how: keyof Run, ended = useRuns.getState().runs) {
  const isUnheard = how === "onStop" && ended.length > 0 && !isReported();
  for (const run of ended) {
    if (!useRuns.getState().runs.includes(run)) continue;
    uncover(run);
    run[how]?.();
  }
  // One that has begun since then is covered as before.
  if (useRuns.getState().runs.length > 0) return;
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
