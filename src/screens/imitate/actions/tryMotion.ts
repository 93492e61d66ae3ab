import { runTrial } from "@/content/run/runTrial";
import { performMotion } from "@/content/run/sequences/planImitation";
import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Hold } from "@/robot-controls/activity/hold";
import { isSuccess, reasonOf } from "@/robot-link";
import { i18n } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

const texts = { started: "imitate.trialRunStarted", refused: "imitate.trialRunFailed" } as const;

export async function tryMotion(step: Step, { actionTxtUrl }: GenerateRecord) {
  if (!actionTxtUrl) return toastApi.error(i18n.t("imitate.noActionData"));
  async function perform(step: Step, hold: Hold) {
    const walking = await step(performMotion(step, hold, actionTxtUrl!, texts));
    if (walking && !isSuccess(walking.data)) throw new Error(reasonOf(walking.data) ?? i18n.t(texts.refused));
  }
  await step(runTrial(step, { perform, done: "imitate.trialRunEnded", failed: "imitate.sendFailed" }));
}
