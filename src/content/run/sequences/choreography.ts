import type { Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";
import { isActionResult } from "@/robot-link/robotApi";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { i18n } from "@/texts";

import { uploadToCpyparty } from "../../robot-files/directUpload";
import { robotFiles } from "../../robot-files/robotFiles";
import { buildNormalizedAudioFileName, resolveUriToLocalFileForCpypartyUpload } from "../../robot-files/soundFiles";
import type { SourceMaterial } from "../../works/sourceMaterial";
import {
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  type MergedItem,
  resolveChoreographHydrateItem,
  resolveVideoImitationActionFiles,
} from "../../works/storedWork";
import type { WorkItem } from "../../works/WorkItem";
import { closeAfter } from "../lateAnswers";
import { type Plan, reasonIn, tell, textOf } from "../Run";
import { checkDeviceTrialRunPreconditions } from "../trialRunChecks";
import { resolveFailureFromError } from "../usageEvents";

const refusals = {
  disconnect: "robotDisconnected",
  mode: "switchToWalkOrMenuMode",
  action_library_query_failed: "actionLibraryQueryFailed",
  action_library_running: "actionLibraryRunning",
} as const;

export async function choreography(work: WorkItem): Promise<Plan> {
  const name = work.danceName?.trim();
  if (!name) return "danceDataMissing";
  const check = await checkDeviceTrialRunPreconditions();
  if (!check.ok) return refusals[check.reason];

  return async (step, { robot, record, walkAgain, copy }) => {
    const robotType = resolveRobotTypeFromAccid(useRobotStore.getState().robot.accid);
    const userId = useUserStore.getState().phonenumber?.trim() ?? "";
    const fail = (word: "workNotFound" | "workMetadataMissing" | "actionDataMissing") => {
      record({ result: "failure", failureCode: "execution_error" });
      tell.error(word);
    };
    try {
      const stored = await step(resolveChoreographHydrateItem(robotType, name, userId, step));
      if (!stored) return fail("workNotFound");
      const material = await step(fetchParsedSourceMaterial(stored, step));
      if (!material) return fail("workMetadataMissing");
      const actionNames = material.actionNames.map((action) => String(action).trim()).filter(Boolean);
      if (actionNames.length === 0) return fail("actionDataMissing");

      if (userId) await step(copy(copyImitations(robotType, userId, actionNames, step)));
      const music = await step(copy(copyMusic(stored, material, step)));
      const performance = closeAfter(
        step,
        robot.requestActionSync({ name: actionNames.join(","), music: music.join(",") }),
        {
          isAnswer: (message) => isActionResult(message, ""),
          close: ({ data }) => {
            if (isAccepted(data)) walkAgain().catch((error) => console.warn("[run] no walk mode", error));
          },
        },
      );
      const { data } = await step(performance);
      if (!isAccepted(data)) throw new Error(`${REFUSED}${reasonIn(data) ?? `result=${data.result}`}`);
      record({ result: "success" });
      tell.success("danceRunSuccess");
    } catch (error) {
      console.warn("[run] choreography failed", error);
      record(resolveFailureFromError(error));
      toastApi.error(textOfFailure(error));
    }
  };
}

const REFUSED = "request_action_sync failed: ";
const SYNC_FAILED = "video_imitation_action_sync_failed";
const isAccepted = ({ result }: { result?: unknown }) => !result || result === "success";

/** The imitations among the actions: the robot finds them by name in its own library. */
async function copyImitations(robotType: string, userId: string, actionNames: string[], { signal }: Step) {
  try {
    const files = await resolveVideoImitationActionFiles(robotType, userId, actionNames, { signal });
    for (const { name, url } of files) await robotFiles.copyActionTxtToLocalDanceLibrary(name, url, { signal });
  } catch (error) {
    console.warn("[run] imitations not copied", error);
    throw new Error(SYNC_FAILED);
  }
}

/** Gives back under which names the robot has the songs. */
async function copyMusic(stored: MergedItem, { audio }: SourceMaterial, { signal }: Step) {
  const usedFileNames = new Set<string>();
  const names: string[] = [];
  for (const { file } of audio) {
    signal.throwIfAborted();
    const address = getMergedItemFileUrl(stored, file);
    if (!address) throw new Error(`missing audio: ${file}`);
    const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(address);
    try {
      const targetFileName = buildNormalizedAudioFileName({ displayName: file, fileUri: localUri, usedFileNames });
      const { wsUrl } = useRobotStore.getState();
      names.push(await uploadToCpyparty({ fileUri: localUri, targetFileName, wsUrl, signal }));
    } finally {
      await dispose();
    }
  }
  return names;
}

function textOfFailure(error: unknown) {
  const message = error instanceof Error ? error.message : "";
  const says = (...words: string[]) => words.some((word) => message.toLowerCase().includes(word));
  const gotNoAnswer = error instanceof ResponseTimeoutError || (error instanceof RequestError && !error.status);
  if (message === SYNC_FAILED) return textOf("videoImitationSyncFailed");
  if (says("cpyparty", "upload", "音频")) return textOf("audioUploadFailed");
  if (gotNoAnswer) return message;
  if (says("connect", "timeout", "closed")) return textOf("robotCommunicationFailed");
  const detail = message.replace(REFUSED, "").trim();
  if (!detail) return textOf("dispatchFailed");
  return i18n.t("console.dance.runner.dispatchFailedWithDetail", { detail });
}
