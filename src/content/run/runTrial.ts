import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Hold } from "@/robot-controls/hand/hold";
import type { ModeName } from "@/robot-controls/hand/modes";
import { robotNow } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { runOnRobot, takeRobotForRun } from "./runOnRobot";
import type { Outcome } from "./usageEvents";

type Trial = {
  /** The robot's steps, from the first command on. */
  perform(step: Step, hold: Hold): Promise<unknown>;
  done: TextKey;
  /** For a failure without a reason. */
  failed: TextKey;
  /** In which the robot may be already. */
  keepsMode?: ModeName;
};

/** Has the robot try what the user is making, which is no run for the statistics. */
export async function runTrial(step: Step, { perform, done, failed, keepsMode }: Trial) {
  const record = ({ result }: Outcome) => console.log("[trial]", result);
  const hold = await step(takeRobotForRun(step, record, keepsMode));
  const onDone = () => toastApi.success(i18n.t(done));
  // A lost link tells of itself.
  const onFailed = ({ message }: Error) => robotNow().isConnected && toastApi.error(message || i18n.t(failed));
  await step(runOnRobot(step, hold, { perform, record, onDone, onFailed }));
}
