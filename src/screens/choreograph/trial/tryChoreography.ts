import { create } from "zustand";

import { cutOf } from "@/content/robot-files/audioClip";
import { copySounds } from "@/content/robot-files/copySounds";
import { UploadError } from "@/content/robot-files/directUpload";
import { resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { waitForPerformance } from "@/content/run/waitForPerformance";
import { RunFailure } from "@/content/run/RunFailure";
import { runOnRobot, takeRobotForRun } from "@/content/run/runOnRobot";
import { performanceError } from "@/content/run/sequences/planChoreography";
import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import { checkDeviceTrialRunPreconditions, type RefusalTextKey } from "@/content/run/trialRunChecks";
import { buildChoreographActionNames, isActionName } from "@/content/works/robotSyncNames";
import { createFlow, type Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import type { Ending } from "@/robot-controls/activity/hold";
import { endPreparingJob } from "@/robot-controls/activity/takeRobot";
import { useStops } from "@/robot-controls/stop/stops";
import { isRefusal, robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { isActionEnd } from "@/robot-link/robotApi";
import type { RobotMessage } from "@/robot-link/robotMessage";
import { i18n, type TextIn } from "@/texts";

import { createFileLookup } from "../tracks/createFileLookup";
import { type ActionTrackItem, clipOf, type MusicItem, type TrackLists } from "../tracks/track";

/** The content of the dialog that reports a failure. */
export type TrialFailure = { text: string; isConnectionMissing?: boolean };

export const useTrial = create<{ isBusy: boolean; failure?: TrialFailure }>(() => ({ isBusy: false }));

/** Shows a failure in the editor, or hides the previous one. */
export function showTrialFailure(failure?: TrialFailure) {
  // The HTTP client may already have shown the same failure, but less precisely.
  if (failure) toastApi.close();
  useTrial.setState({ failure });
}

const text = (key: TextIn<"choreograph.trial">) => i18n.t(`choreograph.trial.${key}`);
export const notConnectedFailure = () => ({ text: text("notConnectedBody"), isConnectionMissing: true });

const flow = createFlow();

/** Lets the connected robot perform the tracks without storing them. Only one trial can run at a time. */
export function tryChoreography(draft: TrackLists) {
  if (useTrial.getState().isBusy) return;
  flow.run(async (step) => {
    useTrial.setState({ isBusy: true, failure: undefined });
    step.atEnd(() => useTrial.setState({ isBusy: false }));
    lateEnd.stop();
    const { isConnected, accid } = robotNow();
    if (!isConnected) return showTrialFailure(notConnectedFailure());

    let isSent = false;
    function onEnd(ending: Ending) {
      if (ending !== "lost") return;
      // A robot that was told to dance continues without the link.
      if (isSent) lateEnd.run(waitForLateEnd, accid);
      else showTrialFailure({ text: text("connectionFailed") });
    }
    const hold = await step(takeRobotForRun(step, { onEnd }));
    const refusal = await step(checkDeviceTrialRunPreconditions());
    if (refusal) return tellRefusal(refusal);
    async function perform(step: Step) {
      const files = await step(copyFiles(step, draft));
      isSent = true;
      const asked = hold.into("choreography").requestActionSync(files);
      const end = await step(waitForPerformance(step, asked, isActionEnd));
      if (hasFailed(end)) throw performanceError(end);
      return end;
    }
    const onFailed = (error: Error) => showTrialFailure({ text: failureText(error) });
    await step(runOnRobot(step, hold, { perform, onDone: tellEnd, onFailed }));
  });
}

/** Call this when the user leaves the editor. A dance that the robot was already told to perform continues. */
export function cancelTrial() {
  endPreparingJob();
  showTrialFailure();
}

function tellRefusal(reason: RefusalTextKey) {
  if (reason === "robotDisconnected") showTrialFailure(notConnectedFailure());
  else if (reason === "switchToWalkOrMenuMode") showTrialFailure({ text: text("standingStateRequired") });
  else toastApi.error(text(reason === "actionLibraryRunning" ? reason : "actionLibraryStatusQueryFailed"));
}

type End = Record<string, unknown>;

/** Official works are on every robot, so they can be tried without internet. */
const isOnRobot = ({ material, libraryActionNames }: ActionTrackItem) =>
  material.origin === "official" && !libraryActionNames;

/** Copies everything to the robot that it needs. Resolves to the names of the actions and songs. */
async function copyFiles(step: Step, { music, actions }: TrackLists) {
  const actionNames = buildChoreographActionNames(actions);
  if (actionNames.length === 0 || !actionNames.every(isActionName)) throw new Error(text("parseActionNameFailed"));
  const others = buildChoreographActionNames(actions.filter((item) => !isOnRobot(item)));
  await step(copyImitations(others, step));
  const songs = await step(copyMusic(music, step));
  return { name: actionNames.join(","), music: songs.join(",") };
}

/**
 * `end` is the robot's report about the finished dance. In this report, an empty result means that the dance has
 * failed.
 */
const hasFailed = (end: End) => isRefusal(end) || end.result === "";
function tellEnd(end: End) {
  if (hasFailed(end)) return showTrialFailure({ text: failureText(performanceError(end)) });
  toastApi.success(text("runCompleted"));
}

const lateEnd = createFlow();
/** Waits for the result of a dance that has continued without a link. The robot reports the result over the next link. */
async function waitForLateEnd(step: Step, accid: string) {
  const handleMessage = (message: RobotMessage) => {
    if (message.accid !== accid || !isActionEnd(message)) return;
    tellEnd(message.data);
    step.stop();
  };
  step.atEnd(link.subscribeMessage(handleMessage));
  // If the user stops the dance, or exits it, the result is no longer shown.
  await step(until(useStops, ({ unanswered }) => unanswered > 0));
}

function copyMusic(music: MusicItem[], options: { signal: AbortSignal }) {
  const lookup = createFileLookup(options);
  const sounds = music.map((item) => ({
    name: item.name,
    cut: cutOf(clipOf(item)),
    prepare: () => lookup.open(item, resolveUriToLocalFileForCpypartyUpload),
  }));
  return copySounds(sounds, options);
}

function failureText(error: Error) {
  if (error instanceof RunFailure) return error.message;
  if (error instanceof UploadError) return text("audioUploadFailed");
  if (error instanceof RequestError && error.status === undefined) return text("connectionFailed");
  const detail = error.message.trim();
  return detail ? i18n.t("choreograph.trial.dispatchFailedWithDetail", { detail }) : text("dispatchFailed");
}
