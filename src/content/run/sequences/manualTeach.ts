import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { reasonOf, robotApi, useRobotStore } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { holdNextRun } from "../performance";
import { failure, isAccepted, NO_LIMIT, type Plan, RunFailure, tell, textOf } from "../Run";

const ENTERING_MS = 8_000;
const LEAVING_MS = 10_000;

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, atClose }) => {
    tell.info("enteringTeachingMode");
    const entered = robotApi.requestEnterTeaching();
    atClose(() => leaveTeaching(entered));
    await step(entered);
    await step(holdNextRun(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
    const isTeaching = until(useRobotStore, ({ robot }) => robot.robotStatus === "Teaching", ENTERING_MS);
    if (!(await step(isTeaching))) throw failure("enterTeachingTimeout", "command_timeout");
    const { data } = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE, NO_LIMIT));
    if (!isAccepted(data)) throw new RunFailure(reasonOf(data) ?? textOf("executionFailed"), "command_rejected");
    return "playbackComplete";
  };
}

/** Behind the answer to the command that has led there, and also once a lost link is back. */
async function leaveTeaching(entered: Promise<unknown>) {
  const { accid } = useRobotStore.getState().robot;
  await Promise.race([entered.catch(() => {}), pause(LEAVING_MS)]);
  await until(useRobotStore, ({ robot }) => robot.isConnected && robot.accid !== "");
  // Another one may have taken its place.
  if (useRobotStore.getState().robot.accid !== accid) return;
  await robotApi.requestExitTeaching(LEAVING_MS).catch((error) => console.warn("[run] still teaching", error));
}
