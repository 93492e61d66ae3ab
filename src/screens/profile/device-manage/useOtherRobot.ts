import { router } from "expo-router";

import { useFlow } from "@/core/flow";
import { useQuestion } from "@/core/overlays/useQuestion";
import { canTurnOnStatus } from "@/robot-controls/posture/canTurnOnStatus";
import { robotNow, useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

/** The two ways from here to joining another robot. */
export function useOtherRobot() {
  const { t } = useTranslation();
  const { disconnect } = useWebSocket();
  const { ask, question } = useQuestion();

  /** Nobody looks after a robot that is left standing. */
  function leave() {
    const { isConnected, robotStatus } = robotNow();
    if (isConnected && !canTurnOnStatus.includes(robotStatus)) {
      const content = t("profile.deviceManage.robotNotStowed");
      return void ask({ content, showCancel: false, confirmText: t("common.confirm") });
    }
    // Also from one that is out of reach: it must not be missed any more.
    if (disconnect()) router.replace("/(device)");
  }
  const adding = useFlow(async (step) => {
    const content = t("profile.deviceManage.addConfirmContent");
    if (await step(ask({ width: 440, content, confirmText: t("common.confirm") }))) leave();
  });
  return { addRobot: adding.run, switchRobot: leave, question };
}
