import { useIsFocused } from "expo-router";
import { useRef, useState } from "react";

import { showExportFailure } from "@/content/export/showExportFailure";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { checkBattery } from "@/content/run/mayRun";
import { type Step, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { RequestError } from "@/core/http/request";
import { useIsCovered } from "@/core/overlays/covered";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useFlows } from "@/core/useFlows";
import { useOnBack } from "@/core/useOnBack";
import { useOnLeave } from "@/core/useOnLeave";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { succeedOrToast, useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { confirmations } from "./confirmations";
import { exportRecording } from "./exportRecording";
import { hasNewRecording, readRecording, type Recording } from "./recording";
import { enterTeaching, exitTeaching, isTeaching, useTeachingMode } from "./teachingMode";
import { tryRecording } from "./tryRecording";

const ownerKey = () => Object.values(ownerNow()).join();
/**
 * The finished recording, until the user exports it or gives it up. It is kept outside the screen, because the screen
 * also closes if the login has ended or the robot has to be connected again.
 */
let unsaved: Recording | undefined;

/** The steps of a recording: `start`, `finish`, `tryOnRobot` and `store`. The user can `leave` at any time. */
export function useTeaching() {
  const { t } = useTranslation();
  const [recording, setRecording] = useState(() => (unsaved?.owner === ownerKey() ? unsaved : undefined));
  const [hasStarted, setHasStarted] = useState(false);
  const phase = recording ? "finished" : hasStarted ? "teaching" : "idle";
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
    const request = enterTeaching(robot.requestStartTeaching(TEACH_TEMP_FILE));
    if (!(await step(succeedOrToast(request, { failed: "manualTeach.toast.startFailed" })))) return;
    toastApi.success(t("manualTeach.toast.started"));
    setHasStarted(true);
  });

  /** What the robot's file contained before the first attempt to end the recording. */
  const before = useRef<string>(undefined);
  const finish = useFlow(async (step, times: string[]) => {
    const reading = readRecording();
    if (!(await step(confirm(confirmations.finish())))) return;
    before.current ??= await step(reading);
    const { robot } = await step(takeRobot(step, { keepsMode: "teaching", outlivesHold: true }));
    const request = robot.requestEndRecording({ filename: TEACH_TEMP_FILE, time: times });
    const isConfirmed = await step(succeedOrToast(request, { failed: "manualTeach.toast.endRecordFailed" }));
    if (!isConfirmed && !(await step(hasNewRecording(before.current)))) return;
    toastApi.success(t("manualTeach.toast.recordFinished"));
    unsaved = { owner: ownerKey(), times, text: readRecording() };
    setRecording(unsaved);
  });

  const trial = useFlow(async (step) => {
    if (!recording || !(await step(isReady(step)))) return;
    if (!(await step(confirm(confirmations.trial()))) || !(await step(isReady(step)))) return;
    await step(tryRecording(step, recording));
  });

  const run = useFlows();
  const store = useFlow(async (step, name: string) => {
    try {
      if (!recording || !(await step(exportRecording(step, recording, name, confirm)))) return;
    } catch (error) {
      console.warn("[teach] not exported", error instanceof RequestError ? error.status : "");
      return showExportFailure(t("manualTeach.toast.exportFailed"), error);
    }
    console.log("[teach] exported");
    toastApi.success(t("common.exportSuccess"));
    // In a flow of its own: whether the robot refuses or is stopped, the screen closes.
    if (isTeaching()) await step(run(exitTeaching));
    setPendingDanceFilter("manual");
    close();
  });

  function close() {
    unsaved = undefined;
    goBack();
  }
  const [hasStayed, setHasStayed] = useState(false);
  const leave = useFlow(async (step) => {
    if (phase !== "idle") {
      if (!(await step(confirm(confirmations.leave())))) return;
      if (isTeaching()) {
        if (await step(succeedOrToast(exitTeaching(step), { failed: "manualTeach.toast.exitFailed" })))
          toastApi.success(t("manualTeach.toast.exitSuccess"));
        // If the robot refuses again, the user can leave. The robot is asked once more after the screen has closed.
        else if (!hasStayed) return setHasStayed(true);
      }
    }
    close();
  });

  useOnLeave(() => {
    trial.stop();
    // At their end, both flows go back, which would now close another screen.
    store.stop();
    leave.stop();
  });
  // Without the link, the user can leave at once: the robot cannot be told to leave the teaching mode.
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const isCovered = useIsCovered();
  useOnBack(isFocused && !isCovered && isConnected && phase !== "idle", leave.run);

  /** True while the app waits for the robot, but not while a dialog waits for the user. */
  const isBusy = ({ isRunning }: { isRunning: boolean }) => isRunning && !confirmDialog;
  return {
    phase,
    /** False after a stop: the robot does not return to the mode when it stands up again. */
    isInTeachingMode,
    /** Of the finished recording, in seconds. */
    keyframes: recording?.times.slice(0, -1).map(Number),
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
