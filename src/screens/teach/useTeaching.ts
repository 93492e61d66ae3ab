import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useRef, useState } from "react";

import { exportToTeachingLibrary } from "@/content/cloud/contentApi";
import { tellExportFailure } from "@/content/export/tellExportFailure";
import { ownerNow } from "@/content/ownerNow";
import { setPendingDanceFilter } from "@/content/pendingDanceFilter";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { hasPower } from "@/content/run/mayRun";
import { type Step, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { RequestError } from "@/core/http/request";
import { useIsCovered } from "@/core/overlays/covered";
import { toastApi } from "@/core/overlays/toastApi";
import { useQuestion } from "@/core/overlays/useQuestion";
import { getInfo } from "@/core/session/getInfo";
import { useFlows } from "@/core/useFlows";
import { until } from "@/core/until";
import { useOnLeave } from "@/core/useOnLeave";
import { useUserStore } from "@/core/useUserStore";
import { inTime } from "@/platform/inTime";
import { onBack } from "@/platform/onBack";
import { modes } from "@/robot-controls/hand/modes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { hasReported, succeeded, robotNow, useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { questions } from "./questions";
import { readRecording, unlessEnded } from "./recordingFile";
import { tryRecording } from "./tryRecording";
import { useTeachingMode } from "./useTeachingMode";

const isTeaching = () => modes.teaching.isIn(robotNow());

/** It only goes forward; another recording begins with another visit, or when the link has spoilt this one. */
type Phase = "idle" | "teaching" | "finished";

/** By then, a robot that has not answered the end of a recording may be asked for it again. */
const ENDING_MS = 30_000;

/** A recording on its way: taught, ended, tried and handed over to the library. */
export function useTeaching() {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<Phase>("idle");
  /** In seconds. */
  const [duration, setDuration] = useState(0);
  const { ask, question } = useQuestion();
  const posture = useInitialization();
  const mode = useTeachingMode();
  /** The robot's last recording, from before this one was to end. */
  const lastRecording = useRef<ReturnType<typeof readRecording>>(undefined);

  // Told only at the export, an expired login would cost the recording: whoever signs in anew leaves this screen.
  useEffect(() => {
    getInfo().catch(({ status }) => status === 401 && useUserStore.getState().setSessionExpired(true));
  }, []);

  /** Whether the robot has the power, and stands. If not, the user is told. */
  async function isReady(step: Step) {
    if (!(await step(hasPower(ask, { isShort: true })))) return false;
    if (!posture.shouldOpenModal()) return true;
    if (await step(ask(questions.notStarted()))) posture.openModal();
    return false;
  }

  const start = useFlow(async (step) => {
    if (!(await step(isReady(step)))) return;
    if (!(await step(succeeded(step(mode.start(step)), { failed: "manualTeach.toast.startFailed" })))) return;
    toastApi.success(t("manualTeach.toast.started"));
    lastRecording.current = undefined;
    setPhase("teaching");
  });

  /** Begins anew, once the user agrees. */
  const doubt = useFlow(async (step) => {
    await step(until(useRobotStore, hasReported));
    if (!(await step(ask(isTeaching() ? questions.doubt() : questions.ended())))) return;
    if (isTeaching()) mode.end();
    setPhase("idle");
    start.run();
  });

  /** A robot that was stopped has lost the recording: neither another pose nor an end helps that. */
  const checkMode = () => void (isTeaching() || doubt.run());

  const run = useFlows();
  /** Resolves once the recording has ended, or goes on. */
  const finish = (time: string[]) =>
    run(async (step) => {
      lastRecording.current ??= readRecording();
      if (!(await step(ask(questions.finish())))) return;
      const { robot } = await step(takeRobot(step, { keepsMode: "teaching", isFollowed: true }));
      // Later, it would be the file of this one.
      const before = await step(lastRecording.current);
      let isAnswered = false;
      const ending = run(async (step) => {
        const request = robot.requestEndRecording({ filename: TEACH_TEMP_FILE, time });
        const ended = request.then((reply) => unlessEnded(reply, before));
        const isEnded = await step(succeeded(ended, { failed: "manualTeach.toast.endRecordFailed" }));
        isAnswered = true;
        // Without an answer it may have ended all the same.
        if (!isEnded) return (await step(request.catch(() => undefined))) && checkMode();
        toastApi.success(t("manualTeach.toast.recordFinished"));
        setDuration(Number(time.at(-1)));
        setPhase("finished");
      });
      await step(inTime(ending, ENDING_MS));
      // Its answer counts all the same, should it still come.
      if (!isAnswered) toastApi.error(t("manualTeach.toast.endRecordFailed"));
    });

  const trial = useFlow(async (step) => {
    if (!(await step(isReady(step)))) return;
    if (!(await step(ask(questions.trial())))) return;
    if (!(await step(isReady(step)))) return;
    await step(tryRecording(step, mode.enter));
  });

  const store = useFlow(async (step, name: string) => {
    const teaching = {
      robot_type: ownerNow().robotType,
      teaching_name: name,
      display_name: name,
      filePath: TEACH_TEMP_FILE,
      duration,
    };
    // Whatever fails is told here.
    const quietly = { signal: step.signal, silent: true };
    try {
      const isThere = await step(isTaken(exportToTeachingLibrary(teaching, quietly)));
      if (isThere) {
        if (!(await step(ask(questions.overwrite())))) return;
        await step(exportToTeachingLibrary({ ...teaching, overwrite: true }, quietly));
      }
    } catch (error) {
      console.warn("[teach] not exported", error instanceof RequestError ? error.status : "");
      return tellExportFailure(t("manualTeach.toast.exportFailed"), error);
    }
    console.log("[teach] exported", duration);
    toastApi.success(t("common.exportSuccess"));
    // By itself: what ends that, such as a stop, does not keep the user here.
    if (isTeaching()) await step(run(mode.leave));
    setPendingDanceFilter("manual");
    goBack();
  });

  const [hasStayed, setHasStayed] = useState(false);
  const leave = useFlow(async (step) => {
    if (phase !== "idle") {
      if (!(await step(ask(questions.leave())))) return;
      if (isTeaching()) {
        if (await step(succeeded(step(mode.leave(step)), { failed: "manualTeach.toast.exitFailed" })))
          toastApi.success(t("manualTeach.toast.exitSuccess"));
        // A robot that does not obey holds nobody back twice: it is told again behind the user's back.
        else if (!hasStayed) return setHasStayed(true);
      }
    }
    goBack();
  });

  useOnLeave(() => {
    trial.stop();
    // Both would end by going back, from whatever screen is in front by then.
    store.stop();
    leave.stop();
  });
  // Without the link there is nobody to lead out of teaching mode, and the user must get away.
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const isCovered = useIsCovered();
  const asksFirst = isFocused && !isCovered && isConnected && phase !== "idle";
  const handleBack = useEffectEvent(leave.run);
  useEffect(() => (asksFirst ? onBack(() => handleBack()) : undefined), [asksFirst]);

  /** The robot has still to answer; while something is asked, it waits for the user. */
  const isBusy = ({ isRunning }: { isRunning: boolean }) => isRunning && !question;
  return {
    phase,
    question,
    postureModal: posture.Modal,
    isStarting: isBusy(start),
    isExporting: isBusy(store),
    isLeaving: isBusy(leave),
    start: start.run,
    doubt: doubt.run,
    checkMode,
    finish,
    tryOnRobot: trial.run,
    store: store.run,
    leave: leave.run,
  };
}

/** The library refuses a name that it holds already. */
const isTaken = (storing: Promise<unknown>) =>
  storing.then(
    () => false,
    (error: Error) => {
      if (error.message !== "file exists") throw error;
      return true;
    },
  );
