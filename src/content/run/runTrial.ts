import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Hold } from "@/robot-controls/hand/hold";
import type { ModeName } from "@/robot-controls/hand/modes";
import { i18n, type TextKey } from "@/texts";

import { runOnRobot, takeRobotForRun } from "./runOnRobot";

type Trial = {
  /** Sends all commands to the robot, and resolves when the trial has ended. */
  perform(step: Step, hold: Hold): Promise<unknown>;
  done: TextKey;
  /** The message if the robot gives no reason for a failure. */
  failed: TextKey;
  /** If the robot is already in this mode, it stays there. */
  keepsMode?: ModeName;
};

/** Lets the robot try what the user is creating. This is not counted as a run in the statistics. */
export async function runTrial(step: Step, { perform, done, failed, keepsMode }: Trial) {
  const hold = await step(takeRobotForRun(step, { keepsMode }));
  const onDone = () => toastApi.success(i18n.t(done));
  const onFailed = ({ message }: Error) => toastApi.error(message || i18n.t(failed));
  await step(runOnRobot(step, hold, { perform, onDone, onFailed }));
}
