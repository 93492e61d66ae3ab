import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Hold, JobOptions } from "@/robot-controls/activity/hold";
import { i18n, type TextKey } from "@/texts";

import { runOnRobot, takeRobotForRun } from "./runOnRobot";

type Trial = Pick<JobOptions, "keepsMode"> & {
  /** Sends all commands to the robot, and resolves when the trial has ended. */
  perform(step: Step, hold: Hold): Promise<unknown>;
  done: TextKey;
  /** The message if the robot gives no reason for a failure. */
  failed: TextKey;
};

/** Lets the robot try what the user is creating. This is not counted as a run in the statistics. */
export async function runTrial(step: Step, { perform, done, failed, keepsMode }: Trial) {
  const hold = await step(takeRobotForRun(step, { keepsMode }));
  const onDone = () => toastApi.success(i18n.t(done));
  const onFailed = ({ message }: Error) => toastApi.error(message || i18n.t(failed));
  await step(runOnRobot(step, hold, { perform, onDone, onFailed }));
}
