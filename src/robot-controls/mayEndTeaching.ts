import { create } from "zustand";

import { levels } from "@/core/overlays/levels";
import type { Confirm } from "@/core/overlays/useConfirm";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { modeOf, rememberMode } from "./activity/enteredModes";
import { modes } from "./activity/modes";

/** Whether the robot is in teaching mode, although this app has not put it there. */
export const isTaughtElsewhere = () => modes.teaching.isIn(robotNow()) && !modeOf(robotNow());

/** Asks over whatever screen is open. Set by `TeachingDialog`. */
export const useTeachingQuestion = create<{ confirm: Confirm }>(() => ({ confirm: async () => false }));

/**
 * If this app has not started the teaching, a person may be holding the robot's arms. So `takeRobot` calls this before a
 * job moves the robot. If the user agrees, the robot leaves the teaching mode, and the job begins.
 */
export async function mayEndTeaching() {
  const isAgreed = await useTeachingQuestion.getState().confirm({
    level: levels.run,
    content: i18n.t("common.taughtElsewhere"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  });
  if (isAgreed && isTaughtElsewhere()) rememberMode(robotNow().accid, "teaching");
  return isAgreed;
}
