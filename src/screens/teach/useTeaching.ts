import { useIsFocused } from "expo-router";
import { useState } from "react";

import { showExportFailure } from "@/content/export/showExportFailure";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { checkBattery } from "@/content/run/mayRun";
import { type Step, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnBack } from "@/core/useOnBack";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { isTeachingHere } from "@/robot-controls/activity/taughtRobot";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { succeedOrToast } from "@/robot-link";
import { useTranslation } from "@/texts";

import { confirmations } from "./confirmations";
import { exportRecording } from "./exportRecording";
import { exitTeaching, useTeachingMode } from "./teachingMode";
import { tryRecording } from "./tryRecording";

/** The steps of a recording: `start`, `finish`, `tryOnRobot` and `store`. The user can `leave` at any time. */
export function useTeaching() {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<"idle" | "teaching" | "finished">("idle");
  /** The length of the finished recording, in seconds. */
  const [duration, setDuration] = useState(0);
  const { confirm, confirmDialog } = useConfirm();
  const posture = useInitialization();
  const isInTeachingMode = useTeachingMode();

  /** Whether the robot can perform, and stands. If not, the user is told. */
  async function isReady(step: Step) {
    if (!(await step(checkBattery(confirm, { isShort: true })))) return false;
    if (!posture.shouldOpenModal()) return true;
    if (await step(confirm(confirmations.notStarted()))) posture.openModal();
    return false;
  }

  const start = useFlow(async (step) => {
    if (!(await step(isReady(step)))) return;
    const { robot } = await step(takeRobot(step));
    const reply = robot.requestStartTeaching(TEACH_TEMP_FILE);
    if (!(await step(succeedOrToast(reply, { failed: "manualTeach.toast.startFailed" })))) return;
    toastApi.success(t("manualTeach.toast.started"));
    setPhase("teaching");
  });

  /** `times`: the times of the keyframes and of the end, in the robot's format. */
  const finish = useFlow(async (step, times: string[]) => {
    if (!(await step(confirm(confirmations.finish())))) return;
    const { robot } = await step(takeRobot(step, { keepsMode: "teaching", outlivesHold: true }));
    const reply = robot.requestEndRecording({ filename: TEACH_TEMP_FILE, time: times });
    if (!(await step(succeedOrToast(reply, { failed: "manualTeach.toast.endRecordFailed" })))) return;
    toastApi.success(t("manualTeach.toast.recordFinished"));
    setDuration(Number(times.at(-1)));
    setPhase("finished");
  });

  const trial = useFlow(async (step) => {
    if (!(await step(isReady(step))) || !(await step(confirm(confirmations.trial())))) return;
    // The robot may have been stopped while the dialog was open.
    if (await step(isReady(step))) await step(tryRecording(step));
  });

  const store = useFlow(async (step, name: string) => {
    try {
      if (!(await step(exportRecording(step, name, duration, confirm)))) return;
    } catch (error) {
      console.warn("[teach] not exported", error instanceof RequestError ? error.status : "");
      return showExportFailure(t("manualTeach.toast.exportFailed"), error);
    }
    console.log("[teach] exported");
    toastApi.success(t("common.exportSuccess"));
    setPendingDanceFilter("manual");
    goBack();
  });

  const leave = useFlow(async (step) => {
    if (phase === "idle") return goBack();
    if (!(await step(confirm(confirmations.leave())))) return;
    // If the robot refuses, it is told again when the screen has closed: see `useTeachingMode`.
    if (isTeachingHere()) {
      const reply = exitTeaching(step);
      if (await step(succeedOrToast(reply, { failed: "manualTeach.toast.exitFailed" })))
        toastApi.success(t("manualTeach.toast.exitSuccess"));
    }
    goBack();
  });
  const isFocused = useIsFocused();
  useOnBack(isFocused && phase !== "idle", leave.run);

  /** True while the app waits for the robot, but not while a dialog waits for the user. */
  const isBusy = ({ isRunning }: { isRunning: boolean }) => isRunning && !confirmDialog;
  return {
    phase,
    /** False after a stop: the robot does not return to the mode when it stands up again. */
    isInTeachingMode,
    confirmDialog,
    postureModal: posture.Modal,
    isStarting: isBusy(start),
    isEnding: isBusy(finish),
    isExporting: isBusy(store),
    isLeaving: isBusy(leave),
    start: start.run,
    finish: finish.run,
    tryOnRobot: trial.run,
    store: store.run,
    leave: leave.run,
  };
}
