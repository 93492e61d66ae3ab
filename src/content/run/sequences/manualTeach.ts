import { reasonOf, robotApi } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { ENTERING_MS, leaveTeaching } from "../leaveTeaching";
import { holdNextRun } from "../performance";
import { failure, isAccepted, NO_LIMIT, type Plan, tell } from "../Run";
import { waitForRobotStatus } from "../trialRunChecks";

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
