import { useIsFocused } from "expo-router";
import { useEffect, useRef, useState } from "react";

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
import { getInfo } from "@/core/session/getInfo";
import { useFlows } from "@/core/useFlows";
import { until } from "@/core/until";
import { useOnBack } from "@/core/useOnBack";
import { useOnLeave } from "@/core/useOnLeave";
import { modeNameOf, modeOf, rememberMode } from "@/robot-controls/hand/enteredModes";
import { ENTERING_MS, modes } from "@/robot-controls/hand/modes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { isTaughtElsewhere, mayEndTeaching } from "@/robot-controls/mayEndTeaching";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { hasReported, succeedOrToast, robotNow, useRobotStore, useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

import { confirmations } from "./confirmations";
import { exportRecording } from "./exportRecording";
import { confirmRecordingEnd, readEndedRecording, readRecording, type Recording } from "./recordingFile";
import { tryRecording } from "./tryRecording";
import { useTeachingMode } from "./useTeachingMode";

/** False if the robot has left the teaching mode meanwhile, even if another tablet is teaching it now. */
const isTeaching = () => modeOf(robotNow()) === modes.teaching;

/** In milliseconds. If the robot has not confirmed the end of a recording by then, the user can try again. */
const ENDING_MS = 30_000;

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
  const mode = useTeachingMode();
  /** The robot's file before this recording ended: see `confirmRecordingEnd`. */
  const lastRecording = useRef<ReturnType<typeof readRecording>>(undefined);

  // Checks the login early. To sign in again, the user has to leave this screen, which would lose an unfinished recording.
  useEffect(() => {
    getInfo().catch(() => {});
  }, []);

  /** Whether the robot can perform, and stands. If not, the user is told. */
  async function isReady(step: Step) {
    if (!(await step(checkBattery(confirm, { isShort: true })))) return false;
    if (!posture.shouldOpenModal()) return true;
    if (await step(confirm(confirmations.notStarted()))) posture.openModal();
    return false;
  }

  const start = useFlow(async (step) => {
    // The robot may be entering the teaching mode for another tablet.
    await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", ENTERING_MS));
    // The user may have stopped the robot while the dialog was open, so `isReady` is called last.
    if (!(await step(mayEndTeaching(confirm))) || !(await step(isReady(step)))) return;
    if (!(await step(succeedOrToast(step(mode.start(step)), { failed: "manualTeach.toast.startFailed" })))) return;
    toastApi.success(t("manualTeach.toast.started"));
    lastRecording.current = undefined;
    unsaved = undefined;
    setRecording(undefined);
    setHasStarted(true);
  });

  /**
   * Starts the recording again, if the user agrees. `isLost`: the recording can't be continued, even if the robot is in
   * teaching mode.
   */
  const offerRestart = useFlow(async (step, isLost: boolean) => {
    await step(until(useRobotStore, hasReported));
    const canContinue = !isLost && modes.teaching.isIn(robotNow());
    const startsOver = await step(confirm(canContinue ? confirmations.doubt() : confirmations.ended()));
    if (startsOver !== undefined && canContinue && isTaughtElsewhere()) rememberMode(robotNow().accid, "teaching");
    if (!startsOver) return;
    if (isTeaching()) mode.end();
    setHasStarted(false);
    start.run();
  });
  const checkRecording = () => offerRestart.run(false);

  /** If the robot has left the teaching mode, for example after a stop, the recording is lost. */
  const checkMode = () => void (isTeaching() || offerRestart.run(true));

  const run = useFlows();
  /** True after a long gap in the link: the user is asked before the robot leaves the teaching mode. */
  const isInDoubt = useRef(false);
  /**
   * The robot does not report who teaches it, so after a long gap in the link, the app assumes that another tablet does.
   * If that tablet has begun a new recording, the next pose would become part of that one. If the robot has left
   * teaching mode, the recording may have ended, and the user can still finish it.
   */
  async function checkAfterGap(step: Step) {
    await step(until(useRobotStore, hasReported));
    isInDoubt.current = isTaughtElsewhere();
    if (isInDoubt.current && phase === "teaching") checkRecording();
  }
  useWebSocket({ onOpen: () => modeNameOf(robotNow().accid) === "teaching" && run(checkAfterGap) });

  /** Resolves when the recording has ended, or when it continues. */
  const finish = (time: string[]) =>
    run(async (step) => {
      lastRecording.current ??= readRecording();
      if (!(await step(confirm(confirmations.finish())))) return;
      if (isTaughtElsewhere()) return checkMode();
      const { robot } = await step(takeRobot(step, { keepsMode: "teaching", outlivesHold: true }));
      const before = await step(lastRecording.current);
      const request = robot.requestEndRecording({ filename: TEACH_TEMP_FILE, time }, ENDING_MS);
      const ended = request.then((reply) => confirmRecordingEnd(reply, before));
      if (!(await step(succeedOrToast(ended, { failed: "manualTeach.toast.endRecordFailed" })))) {
        // Checks the mode only after a refusal: without an answer, the recording may have ended.
        if (await step(request.catch(() => undefined))) checkMode();
        return;
      }
      toastApi.success(t("manualTeach.toast.recordFinished"));
      unsaved = { owner: ownerKey(), times: time, text: readEndedRecording() };
      setRecording(unsaved);
    });

  /** If the app could not read the recording, the robot's file may contain another one by now. The user is asked. */
  const mayUseFile = async (step: Step) => !!(await step(recording?.text)) || confirm(confirmations.unread());

  const trial = useFlow(async (step) => {
    if (!(await step(isReady(step)))) return;
    if (!(await step(confirm(confirmations.trial())))) return;
    if (!(await step(mayUseFile(step)))) return;
    if (!(await step(mayEndTeaching(confirm))) || !(await step(isReady(step)))) return;
    await step(tryRecording(step, mode.enter, await step(recording?.text)));
  });

  const store = useFlow(async (step, name: string) => {
    try {
      if (!recording || !(await step(mayUseFile(step)))) return;
      if (!(await step(exportRecording(step, recording, name, confirm)))) return;
    } catch (error) {
      console.warn("[teach] not exported", error instanceof RequestError ? error.status : "");
      return showExportFailure(t("manualTeach.toast.exportFailed"), error);
    }
    console.log("[teach] exported");
    toastApi.success(t("common.exportSuccess"));
    if (isInDoubt.current) await step(mayEndTeaching(confirm));
    // `mode.leave` gets a flow of its own: if a stop ends that flow, this one still closes the screen.
    if (isTeaching()) await step(run(mode.leave));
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
      if (isInDoubt.current) await step(mayEndTeaching(confirm));
      if (isTeaching()) {
        if (await step(succeedOrToast(step(mode.leave(step)), { failed: "manualTeach.toast.exitFailed" })))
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
    /** Of the finished recording, in seconds. */
    keyframes: recording?.times.slice(0, -1).map(Number),
    confirmDialog,
    postureModal: posture.Modal,
    isStarting: isBusy(start),
    isExporting: isBusy(store),
    isLeaving: isBusy(leave),
    start: start.run,
    checkRecording,
    checkMode,
    finish,
    tryOnRobot: trial.run,
    store: store.run,
    leave: leave.run,
  };
}
