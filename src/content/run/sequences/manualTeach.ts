import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { reasonOf, type Reply, robotApi, useRobotStore } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { holdNextRun } from "../performance";
import { failure, isAccepted, NO_LIMIT, type Plan, robotNow, tell } from "../Run";
import { waitForRobotStatus } from "../trialRunChecks";

const ENTERING_MS = 8_000;
const LEAVING_MS = 10_000;

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, mayBegin, atLast }) => {
    tell.info("enteringTeachingMode");
    const entering = robotApi.requestEnterTeaching();
    atLast(() => leaveTeaching(entering));
    await step(entering);
    await step(holdNextRun(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
    const isTeaching = await step(waitForRobotStatus("Teaching", ENTERING_MS));
    if (!isTeaching) throw failure("enterTeachingTimeout", "command_timeout");
    await step(mayBegin());
    const { data } = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE, NO_LIMIT));
    if (!isAccepted(data)) throw failure("executionFailed", "command_rejected", reasonOf(data));
    return "playbackComplete";
  };
}

/** Behind the answer to the command that has led there, and also once a lost link is back. */
async function leaveTeaching(entering: Promise<Reply>) {
  const { accid } = robotNow();
  const hasBegun = entering.then(
    ({ data }) => isAccepted(data),
    () => true,
  );
  const isOnItsWay = await Promise.race([hasBegun, pause(LEAVING_MS)]);
  await until(useRobotStore, ({ robot }) => robot.isConnected && robot.accid !== "");
  // Another one may have taken its place.
  if (robotNow().accid !== accid) return;
  // Before it has arrived in that mode, it would refuse to leave it.
  if (isOnItsWay) {
    await until(useRobotStore, ({ robot }) => ["Teaching", "Damped"].includes(robot.robotStatus), ENTERING_MS);
  }
  await robotApi.requestExitTeaching(LEAVING_MS).catch((error) => console.warn("[run] still teaching", error));
  await until(useRobotStore, ({ robot }) => robot.robotStatus !== "Teaching", LEAVING_MS);
}
