import { useEffect, useEffectEvent, useState } from "react";

import { ExportNameModal } from "@/content/export/ExportNameModal";
import { checkBattery } from "@/content/run/mayRun";
import { colors } from "@/core/design/colors";
import { type Step, useFlow } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnLeave } from "@/core/useOnLeave";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";
import type { useRecords } from "../records/useRecords";
import { exportMotion } from "./exportMotion";
import { tryMotion } from "./tryMotion";

type Tasks = Pick<ReturnType<typeof useRecords>, "robotType" | "renew" | "remove" | "setAsked">;

/** The actions for a task. Dialogs and their results always belong to the task whose button was pressed. */
export function useActions({ robotType, renew, remove, setAsked }: Tasks) {
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const posture = useInitialization();
  const [named, setNamed] = useState<GenerateRecord>();

  const handleAsked = useEffectEvent(setAsked);
  const isAsked = !!confirmDialog || !!named;
  useEffect(() => handleAsked(isAsked), [isAsked]);

  async function isStanding(step: Step) {
    const { isConnected, robotStatus } = robotNow();
    if (isConnected && robotStatus === "Walk") return true;
    const notWalking = {
      title: t("imitate.trialRunFailedTitle"),
      content: t("imitate.notWalkContent"),
      confirmText: t("imitate.goStartRobot"),
    };
    if (await step(confirm(notWalking))) posture.openModal();
    return false;
  }
  const trial = useFlow(async (step, record: GenerateRecord) => {
    if (!(await step(checkBattery(confirm))) || !(await step(isStanding(step)))) return;
    const sending = {
      title: t("common.sendToRobotTitle"),
      content: t("imitate.sendToRobotContent"),
      width: 460,
      height: 280,
      confirmText: t("imitate.ok"),
      confirmMoves: true,
    };
    if (!(await step(confirm(sending)))) return;
    // The robot may have been stopped while a dialog was open.
    if (await step(isStanding(step))) await step(tryMotion(step, record, renew));
  });
  useOnLeave(trial.stop);

  const exporting = useFlow(async (step, record: GenerateRecord, name: string) => {
    try {
      await step(exportMotion(await step(renew(record)), name, robotType));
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
