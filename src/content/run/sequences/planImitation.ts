import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import type { Hold } from "@/robot-controls/activity/hold";
import { useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";
import { i18n, type TextKey } from "@/texts";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { requireRunSuccess, RunFailure } from "../RunFailure";
import type { Plan } from "./Plan";

const hasCompleted = ({ controllerSequenceState }: Reported) => controllerSequenceState === "completed";

type Texts = { started: TextKey; refused: TextKey };

export function planImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  const texts = { started: "common.runner.runStarted", refused: "common.runner.runFailedRetry" } as const;
  return async (step, hold) => {
    await step(performMotion(step, hold, actionTxtUrl, texts));
    return "runFinished";
  };
}

/**
 * Lets the robot perform the motion at this address once, and then leave the imitation mode. Resolves to the reply to
 * the command that leaves the mode.
 */
export async function performMotion(step: Step, hold: Hold, actionTxtUrl: string, { started, refused }: Texts) {
  await step(robotFiles.copyActionTxtToImitate(actionTxtUrl, step));
  await step(requireRunSuccess(hold.into("imitation").requestEnterVideoMimic(), refused));
  toastApi.success(i18n.t(started));
  // The robot may still report the end of an earlier run.
  await step(until(useRobotStore, ({ robot }) => !hasCompleted(robot)));
  await step(until(useRobotStore, ({ robot }) => hasCompleted(robot)));
  // If the robot does not leave the mode, the user sees the error. The run still counts as a success, since the motion
  // is done.
  const asDone = ({ message }: Error) => Promise.reject(new RunFailure(message, { result: "success" }));
  return step(hold.leaveModeNow().catch(asDone));
}
