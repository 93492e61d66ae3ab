import { create } from "zustand";

import { levels } from "@/core/overlays/levels";
import type { Confirm } from "@/core/overlays/useConfirm";
import { i18n } from "@/texts";

/** Holds the function that asks the user, whatever screen is open. `TeachingDialog` sets this function. */
export const useTeachingQuestion = create<{ confirm: Confirm }>(() => ({ confirm: async () => false }));

/**
 * If this app has not started the teaching, a person may be holding the robot's arms. So `takeRobot` asks the user
 * before a job moves the robot.
 */
export function mayEndTeaching() {
  return useTeachingQuestion.getState().confirm({
    level: levels.run,
    content: i18n.t("common.taughtElsewhere"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  });
}
