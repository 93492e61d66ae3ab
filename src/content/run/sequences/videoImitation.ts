import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { reasonOf, robotApi, useRobotStore } from "@/robot-link";

import { robotFiles } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { endOf, holdNextRun, nextMessage } from "../performance";
import { failure, type Plan, robotNow, tell } from "../Run";

const STANDING_MS = 1_000;

const hasCompleted = () => robotNow().controllerSequenceState === "completed";

export function videoImitation({ actionTxtUrl }: WorkItem): Plan {
  if (!actionTxtUrl) return "noActionData";
  return async (step, { robot, succeed, unlessStopped }) => {
    await step(holdNextRun(robotFiles.copyActionTxtToImitate(actionTxtUrl, step)));
    const { data } = await step(robot.requestEnterVideoMimic());
    if (data.result !== "success") throw failure("runFailedRetry", "command_rejected", reasonOf(data));
    tell.success("runStarted");
    const walk = () => unlessStopped(robotApi.requestSetWalkMode);
    // It may still report the end of an earlier run.
    await step(until(useRobotStore, () => !hasCompleted()));
    const imitation = { isEnd: hasCompleted, close: () => staysInMode().then((stays) => stays && walk()) };
    await step(endOf(step, nextMessage(step, hasCompleted), imitation));
    succeed();
    await step(holdNextRun(walk()));
    return "runFinished";
  };
}

/** After an exit the robot walks again by itself, unless it had just finished. */
async function staysInMode() {
  const before = robotNow();
  await pause(STANDING_MS);
  const { currentState, robotStatus } = robotNow();
  return currentState === "VideoMimic" && robotStatus === before.robotStatus;
}
