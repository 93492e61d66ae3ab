import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import type { Hold } from "@/robot-controls/hand/hold";
import { modes } from "@/robot-controls/hand/modes";
import { beforeNext } from "@/robot-controls/hand/takeRobot";
import { reasonOf, useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";
import { i18n, type TextKey } from "@/texts";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { type Plan, RunFailure } from "../Run";
import { failed } from "../usageEvents";

const hasCompleted = ({ controllerSequenceState }: Reported) => controllerSequenceState === "completed";

type Texts = { started: TextKey; refused: TextKey };

export function videoImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  const texts = { started: "console.dance.runner.runStarted", refused: "console.dance.runner.runFailedRetry" } as const;
  return async (step, hold) => {
    await step(performMotion(step, hold, actionTxtUrl, texts));
    return "runFinished";
  };
}

/** Has the robot perform the motion that lies at an address, once, and walk again. Gives back its answer to that. */
export async function performMotion(step: Step, hold: Hold, actionTxtUrl: string, { started, refused }: Texts) {
  await step(beforeNext(robotFiles.copyActionTxtToImitate(actionTxtUrl, step)));
  const { data } = await step(hold.into(modes.imitation).requestEnterVideoMimic());
  if (data.result !== "success") throw new RunFailure(reasonOf(data) ?? i18n.t(refused), failed("command_rejected"));
  toastApi.success(i18n.t(started));
  // It may still report the end of an earlier run.
  await step(until(useRobotStore, ({ robot }) => !hasCompleted(robot)));
  await step(until(useRobotStore, ({ robot }) => hasCompleted(robot)));
  return step(hold.leaveModes());
}
