import { createFlow, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { isSuccess, type Reply } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n, type TextKey } from "@/texts";

export type PostureChange = {
  send: (robot: Moves) => Promise<Reply>;
  /** True if the robot is limp in its new posture. The app then waits for the answer even if the robot goes limp. */
  endsLimp?: boolean;
  done: TextKey;
  failed: TextKey;
};

const flow = createFlow();

/**
 * Changes the robot's posture, and resolves to whether that has succeeded. If the user leaves the guide, the robot
 * continues, and the result is still shown.
 */
export const changePosture = (change: PostureChange) =>
  new Promise<boolean>((resolve) => flow.run(perform, change, resolve));

async function perform(
  step: Step,
  { send, endsLimp, done, failed }: PostureChange,
  resolve: (isDone: boolean) => void,
) {
  // A stop may end this flow before the robot answers.
  step.atEnd(() => resolve(false));
  const { robot } = await step(takeRobot(step, { outlivesHold: endsLimp }));
  const reply = await step(send(robot).catch(() => undefined));
  const isDone = isSuccess(reply?.data);
  resolve(isDone);
  if (isDone) toastApi.success(i18n.t(done), { duration: 1_000 });
  else toastApi.error(i18n.t(failed), { duration: 1_000 });
}
