import { useState } from "react";

import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { resetConfigRobot } from "@/robot-link/binding";
import { useTranslation } from "@/texts";

const isConnected = (sn?: string) => robotNow().accid === sn;

/**
 * Only the connected robot can be unbound, because it has to delete the user's key. The screen has to render
 * `confirmDialog`.
 */
export function useUnbinding(onUnbound: () => void) {
  const { t } = useTranslation();
  /** The robot that the dialog is about. */
  const [sn, setSn] = useState<string>();
  const refuse = () => toastApi.error(t("profile.deviceManage.unbindNeedConnect"));

  const unbinding = useFlow(async (step, sn: string) => {
    if (!isConnected(sn)) {
      setSn(undefined);
      return refuse();
    }
    try {
      await step(resetConfigRobot("", sn));
    } catch {
      // The user has seen the reason. The dialog stays open for another try.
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
  return { askToUnbind: (sn?: string) => (isConnected(sn) ? setSn(sn) : refuse()), confirmDialog };
}
