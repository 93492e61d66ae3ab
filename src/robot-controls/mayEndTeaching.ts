import { create } from "zustand";

import { levels } from "@/core/overlays/levels";
import type { Confirm } from "@/core/overlays/useConfirm";
import { i18n } from "@/texts";

/** Asks over whatever screen is open. Set by `TeachingDialog`. */
export const useTeachingQuestion = create<{ confirm: Confirm }>(() => ({ confirm: async () => false }));

/**
 * If this app has not started the teaching, a person may be holding the robot's arms. So `takeRobot` calls this before a
 * job moves the robot.
 */
export function mayEndTeaching() {
  return useTeachingQuestion.getState().confirm({
    level: levels.run,
    content: i18n.t("common.taughtElsewhere"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  });
}
