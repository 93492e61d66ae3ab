import { create } from "zustand";

import { levels } from "@/core/overlays/levels";
import type { Confirm } from "@/core/overlays/useConfirm";
import { i18n } from "@/texts";

import { adoptTeaching, isTaughtElsewhere } from "./activity/taughtRobot";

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
  if (isAgreed && isTaughtElsewhere()) adoptTeaching();
  return isAgreed;
}
