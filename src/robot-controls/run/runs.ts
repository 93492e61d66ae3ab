import { create } from "zustand";

import { useRobotStore } from "@/robot-link";
import type { Robot } from "@/robot-link/useRobotStore";

import { isLimp, isRunning } from "../hand/modes";
import { useHand } from "../hand/useHand";

/** Whether a work runs on the robot, whoever started it. A limp one runs nothing, whatever it reports. */
export const isReported = (robot: Robot = useRobotStore.getState().robot) =>
  robot.isConnected &&
  isRunning(robot) &&
  !isLimp(robot) &&
  (robot.currentState === "Menu" || robot.currentState === "VideoMimic");

/** A run that goes on after its exit for longer is covered again. */
const ECHO_MS = 4_000;
let timer: ReturnType<typeof setTimeout>;
/** The user has exited what the robot still reports: that is not covered. */
export const useExited = create(() => ({ isExited: false }));
const forget = () => useExited.setState({ isExited: false });
useRobotStore.subscribe(({ robot }) => void (isReported(robot) || forget()));

/** The robot has ended at an exit what it did for `hold`, unless that was over before. */
export function exitRun(hold = useHand.getState().hold) {
  if (useHand.getState().hold === hold) hold?.end("exit");
  // One that has begun since then is covered as before.
  if (useHand.getState().run) return;
  clearTimeout(timer);
  timer = setTimeout(forget, ECHO_MS);
  useExited.setState({ isExited: isReported() });
}
