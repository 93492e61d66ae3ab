import { router } from "expo-router";

import { useFlow } from "@/core/flow";
import { useQuestion } from "@/core/overlays/useQuestion";
import { canTurnOnStatus } from "@/robot-controls/posture/canTurnOnStatus";
import { useRobotStore, useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

/** The two ways from here to joining another robot. */
export function useOtherRobot() {
  const { t } = useTranslation();
  const { disconnect } = useWebSocket();
  const { ask, question } = useQuestion();

  function join() {
    // Also one that is out of reach: it must not be missed any more.
    disconnect();
    router.replace("/(device)");
  }
  const adding = useFlow(async (step) => {
    const content = t("profile.deviceManage.addConfirmContent");
    if (await step(ask({ width: 440, content, confirmText: t("common.confirm") }))) join();
  });

  /** Nobody looks after a robot that is left standing. */
  function switchRobot() {
    const { isConnected, robotStatus } = useRobotStore.getState().robot;
    if (!isConnected || canTurnOnStatus.includes(robotStatus)) return join();
    void ask({
      content: t("profile.deviceManage.robotNotStowed"),
      showCancel: false,
      confirmText: t("common.confirm"),
    });
  }
  return { addRobot: adding.run, switchRobot, question };
}
