import { pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { reasonOf, robotApi, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { endOf, holdNextRun, nextMessage } from "../performance";
import { type Plan, robotNow, type Run, RunFailure } from "../Run";
import { failed } from "../usageEvents";

const STANDING_MS = 1_000;

const hasCompleted = () => robotNow().controllerSequenceState === "completed";

type Texts = { started: TextKey; refused: TextKey };

export function videoImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  const texts = { started: "console.dance.runner.runStarted", refused: "console.dance.runner.runFailedRetry" } as const;
  return async (step, run) => {
    await step(performMotion(step, run, actionTxtUrl, texts));
    return "runFinished";
  };
}

/** Has the robot perform the motion that lies at an address, once, and walk again. Gives back its answer to that. */
export async function performMotion(step: Step, run: Run, actionTxtUrl: string, { started, refused }: Texts) {
  const { robot, mayBegin, succeed, unlessStopped } = run;
  await step(holdNextRun(robotFiles.copyActionTxtToImitate(actionTxtUrl, step)));
  await step(mayBegin());
  const { data } = await step(robot.requestEnterVideoMimic());
  if (data.result !== "success") throw new RunFailure(reasonOf(data) ?? i18n.t(refused), failed("command_rejected"));
  toastApi.success(i18n.t(started));
  const walk = () => unlessStopped(robotApi.requestSetWalkMode);
  // It may still report the end of an earlier run.
  await step(until(useRobotStore, () => !hasCompleted()));
  const imitation = { isEnd: hasCompleted, close: () => staysInMode().then(async (stays) => stays && walk()) };
  await step(endOf(step, nextMessage(step, hasCompleted), imitation));
  succeed();
  return step(holdNextRun(walk()));
}

/** After an exit the robot walks again by itself, unless it had just finished. */
async function staysInMode() {
  const before = robotNow();
  await pause(STANDING_MS);
  const { currentState, robotStatus } = robotNow();
  return currentState === "VideoMimic" && robotStatus === before.robotStatus;
}
