import type { Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import type { Hold } from "@/robot-controls/activity/hold";
import { isRefusal, reasonOf } from "@/robot-link";
import { isActionEnd } from "@/robot-link/robotApi";
import { LinkError } from "@/robot-link/robotMessage";
import { i18n } from "@/texts";

import { ownerNow } from "../../ownerNow";
import { copySounds } from "../../robot-files/copySounds";
import { UploadError } from "../../robot-files/directUpload";
import { isActionName } from "../../works/robotSyncNames";
import { fetchParsedSourceMaterial, resolveChoreographHydrateItem } from "../../works/storedWork";
import type { WorkItem } from "../../works/WorkItem";
import { waitForPerformance } from "../waitForPerformance";
import { outcomeOf, RunFailure, createRunFailure, type RunTextKey, runText } from "../RunFailure";
import { checkDeviceTrialRunPreconditions } from "../trialRunChecks";
import { copyImitations, soundsOf } from "./choreographyFiles";
import type { Plan } from "./Plan";

export async function planChoreography({ danceName = "" }: WorkItem): Promise<Plan> {
  const name = danceName.trim();
  if (!name) return "danceDataMissing";
  const refusal = await checkDeviceTrialRunPreconditions();
  if (refusal) return refusal;
  return (step, hold) =>
    perform(step, hold, name).catch((error) => {
      throw error instanceof RunFailure ? error : new RunFailure(failureText(error), outcomeOf(error));
    });
}

async function perform(step: Step, { into, leaveModeNow }: Hold, name: string): Promise<RunTextKey> {
  const { robotType, userId } = ownerNow();
  const stored = await step(resolveChoreographHydrateItem(robotType, name, userId, step));
  if (!stored) throw createRunFailure("workNotFound");
  const material = await step(fetchParsedSourceMaterial(stored, step));
  if (!material) throw createRunFailure("workMetadataMissing");
  const actionNames = material.actionNames.map((action) => String(action).trim()).filter(Boolean);
  if (actionNames.length === 0 || !actionNames.every(isActionName)) throw createRunFailure("actionDataMissing");

  await step(copyImitations(actionNames, step));
  const music = await step(copySounds(soundsOf(stored, material), step));
  const asked = into("choreography").requestActionSync({ name: actionNames.join(","), music: music.join(",") });
  const end = await step(waitForPerformance(step, asked, isActionEnd));
  if (isRefusal(end)) throw performanceError(end);
  await step(
    leaveModeNow().catch((error) => console.warn("[console] runChoreography requestSetWalkMode failed", error)),
  );
  return "danceRunSuccess";
}

/** The error for a performance that the robot has refused, or has not finished. */
export const performanceError = ({ message, msg, error, result }: Record<string, unknown>) =>
  new Error([message, msg, error].map((reason) => reasonOf({ message: reason })).find(Boolean) ?? `result=${result}`);

function failureText(error: Error) {
  if (error instanceof UploadError) return runText("audioUploadFailed");
  const isUnanswered = error instanceof LinkError || (error instanceof RequestError && error.status === undefined);
  if (isUnanswered) return error.message;
  const detail = error.message.trim();
  return detail ? i18n.t("common.runner.dispatchFailedWithDetail", { detail }) : runText("dispatchFailed");
}
