import { create } from "zustand";

import { robotNow } from "@/content/run/Run";
import { runOnRobot, takeStage } from "@/content/run/runOnRobot";
import { performMotion } from "@/content/run/sequences/videoImitation";
import type { Outcome } from "@/content/run/usageEvents";
import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { reasonOf } from "@/robot-link";
import { i18n } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

const TAG = "[imitate] trial";
const texts = { started: "imitate.trialRunStarted", refused: "imitate.trialRunFailed" } as const;

/** Whether the robot tries a motion. */
export const useTrial = create<{ isRunning: boolean }>(() => ({ isRunning: false }));

const flow = createFlow((isRunning) => useTrial.setState({ isRunning }));
export const endTrial = flow.stop;

/** Has the robot perform the motion of a task once. `renew` gets the task with addresses that have not expired. */
export const tryOnRobot = (record: GenerateRecord, renew = async (known: GenerateRecord) => known) =>
  flow.run(async (step) => {
    const { task_id, actionTxtUrl } = record;
    if (!actionTxtUrl) return toastApi.error(i18n.t("imitate.noActionData"));
    if (!robotNow().isConnected) return toastApi.error(i18n.t("console.dance.runner.robotDisconnected"));
    console.log(TAG, "begins", task_id);
    const onFailed = (error: Error) => {
      console.warn(TAG, "failed", task_id);
      // A lost link tells of itself.
      if (robotNow().isConnected) toastApi.error(error.message || i18n.t("imitate.sendFailed"));
    };
    const tell = ({ result }: Outcome) => console.log(TAG, result, task_id);
    const hold = await step(takeStage(step, tell));
    await step(
      runOnRobot(step, hold, {
        async perform() {
          const now = await step(renew(record));
          const walking = await step(performMotion(step, hold, now.actionTxtUrl ?? actionTxtUrl, texts));
          if (!walking || walking.data.result === "success") return;
          throw new Error(reasonOf(walking.data) ?? i18n.t(texts.refused));
        },
        record: tell,
        onDone: () => toastApi.success(i18n.t("imitate.trialRunEnded")),
        onFailed,
      }),
    );
  });
