import { useState } from "react";

import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { resetConfigRobot } from "@/robot-link/binding";
import { useTranslation } from "@/texts";

/**
 * Unbinds a robot from the user's account. The robot has to be connected, since the user's key on the robot is deleted,
 * too. The screen has to render `confirmDialog`.
 */
export function useUnbinding(onUnbound: () => void) {
  const { t } = useTranslation();
  /** The robot that the dialog is about. */
  const [sn, setSn] = useState<string>();
  const unbinding = useFlow(async (step, sn: string) => {
    try {
      await step(resetConfigRobot("", sn));
    } catch {
      // The request has already shown the reason to the user. The dialog stays open for another try.
      return;
    }
    setSn(undefined);
    toastApi.success(t("profile.deviceManage.unbindSuccess"));
    onUnbound();
  });

  const confirmDialog = sn !== undefined && (
    <ConfirmDialog
      isOpen
      width={440}
      title={t("profile.deviceManage.unbindConfirmTitle")}
      content={t("profile.deviceManage.unbindConfirmContent")}
      confirmText={t("common.confirm")}
      confirmLoading={unbinding.isRunning}
      onCancel={() => !unbinding.isRunning && setSn(undefined)}
      onConfirm={() => unbinding.run(sn)}
    />
  );
  const askToUnbind = (sn?: string) => {
    if (robotNow().accid === sn) setSn(sn);
    else toastApi.error(t("profile.deviceManage.unbindNeedConnect"));
  };
  return { askToUnbind, confirmDialog };
}
