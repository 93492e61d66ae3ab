import { useState } from "react";

import { ExportNameModal } from "@/content/export/ExportNameModal";
import { checkBattery } from "@/content/run/mayRun";
import { colors } from "@/core/design/colors";
import { useFlow } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";
import type { useGenerateRecords } from "../records/useGenerateRecords";
import { exportMotion } from "./exportMotion";
import { tryMotion } from "./tryMotion";

type Tasks = Pick<ReturnType<typeof useGenerateRecords>, "robotType" | "remove">;

/** What the buttons below the preview do, and the dialogs that they open. */
export function useMotionActions({ robotType, remove }: Tasks) {
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const posture = useInitialization();
  const [named, setNamed] = useState<GenerateRecord>();

  const trial = useFlow(async (step, record: GenerateRecord) => {
    if (!(await step(checkBattery(confirm)))) return;
    if (robotNow().robotStatus !== "Walk") {
      const notWalking = {
        title: t("imitate.trialRunFailedTitle"),
        content: t("imitate.notWalkContent"),
        confirmText: t("imitate.goStartRobot"),
      };
      if (await step(confirm(notWalking))) posture.openModal();
      return;
    }
    const sending = {
      title: t("common.sendToRobotTitle"),
      content: t("imitate.sendToRobotContent"),
      width: 460,
      height: 280,
      confirmText: t("imitate.ok"),
      confirmMoves: true,
    };
    if (await step(confirm(sending))) await step(tryMotion(step, record));
  });

  const exporting = useFlow(async (step, record: GenerateRecord, name: string) => {
    try {
      await step(exportMotion(record, name, robotType));
      toastApi.success(t("common.exportSuccess"));
    } catch (error) {
      console.warn("[imitate] not exported", error);
      toastApi.error(error instanceof RequestError ? error.message : t("imitate.exportFailed"));
    }
  });

  return {
    run: trial.run,
    isRunning: trial.isRunning && !confirmDialog,
    export: setNamed,
    async delete(record: GenerateRecord) {
      if (await confirm({ content: t("common.deleteWorkConfirm") })) remove(record);
    },
    dialogs: (
      <>
        {confirmDialog}
        {posture.Modal}
        <ExportNameModal
          isOpen={!!named}
          onClose={() => setNamed(undefined)}
          onSubmit={(name) => named && exporting.run(named, name)}
        />
        <LoadingModal visible={exporting.isRunning} text={t("common.exporting")} textColor={colors.text} isLong />
      </>
    ),
  };
}
