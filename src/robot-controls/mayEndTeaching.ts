import type { Confirm } from "@/core/overlays/useConfirm";
import { robotNow } from "@/robot-link";
import { i18n, isWordy } from "@/texts";

import { modes } from "./hand/modes";
import { modeOf } from "./hand/enteredModes";

/** Whether the robot is in teaching mode without having been told so by this app. */
export const isTaughtElsewhere = () => modes.teaching.isIn(robotNow()) && !modeOf(robotNow());

/**
 * If another tablet is teaching the robot, this asks the user before the robot does something else: a person may be
 * holding its arms, and would lose the recording.
 */
export async function mayEndTeaching(confirm: Confirm) {
  if (!isTaughtElsewhere()) return true;
  return confirm({
    content: i18n.t("common.taughtElsewhere"),
    confirmText: i18n.t("common.confirm"),
    height: isWordy() ? 340 : 280,
    confirmMoves: true,
  });
}
