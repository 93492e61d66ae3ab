import type { Confirm } from "@/core/overlays/useConfirm";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { modes } from "./hand/modes";
import { modeOf, rememberMode } from "./hand/enteredModes";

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
