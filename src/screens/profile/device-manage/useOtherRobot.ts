import { router } from "expo-router";

import { useFlow } from "@/core/flow";
import { useConfirm } from "@/core/overlays/useConfirm";
import { canTurnOnStatus } from "@/robot-controls/posture/canTurnOnStatus";
import { robotNow, useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

/** Lets the user add another robot, or switch to another robot of the account. */
export function useOtherRobot() {
  const { t } = useTranslation();
  const { disconnect } = useWebSocket();
  const { confirm, confirmDialog } = useConfirm();

  // This also disconnects from a robot that is out of reach, so that the app stops looking for it.
  const leave = () => disconnect() && router.replace("/(device)");
  const adding = useFlow(async (step) => {
    const content = t("profile.deviceManage.addConfirmContent");
    if (await step(confirm({ width: 440, content, confirmText: t("common.confirm") }))) leave();
  });
  function switchRobot() {
    const { isConnected, robotStatus } = robotNow();
    if (!isConnected || canTurnOnStatus.includes(robotStatus)) return leave();
    const content = t("profile.deviceManage.robotNotStowed");
    void confirm({ content, showCancel: false, confirmText: t("common.confirm") });
  }
  return { addRobot: adding.run, switchRobot, confirmDialog };
}
