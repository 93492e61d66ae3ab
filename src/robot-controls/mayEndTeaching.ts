import type { Confirm } from "@/core/overlays/useConfirm";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { modes } from "./hand/modes";
import { modeOf, rememberMode } from "./hand/enteredModes";
import { isOnMission, useHand } from "./hand/useHand";

/** Whether another tablet is teaching the robot. */
export const isTaughtElsewhere = () => modes.teaching.isIn(robotNow()) && !modeOf(robotNow());

/**
 * If another tablet is teaching the robot, this asks the user before the robot does something else: a person may be
 * holding its arms, and would lose the recording. If the user agrees, the next job makes the robot leave the mode.
 */
export async function mayEndTeaching(confirm: Confirm) {
  if (!isTaughtElsewhere()) return true;
  const isAgreed = await confirm({
    content: i18n.t("common.taughtElsewhere"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  });
  if (isAgreed && isTaughtElsewhere()) rememberMode(robotNow().accid, "teaching");
  return isAgreed;
}

/**
 * Like `mayEndTeaching`, for jobs that would also end the tour or the smart task that the robot is on, perhaps for another
 * tablet. Call this after all other questions: another tablet may begin something while one is open.
 */
export async function mayInterrupt(confirm: Confirm) {
  if (!(await mayEndTeaching(confirm))) return false;
  if (!isOnMission(useHand.getState())) return true;
  const [content, confirmText] = [i18n.t("common.endsMission"), i18n.t("common.confirm")];
  return confirm({ content, confirmText, confirmMoves: true });
}
