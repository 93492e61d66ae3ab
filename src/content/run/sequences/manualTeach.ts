import { ENTERING_MS, LEAVING_MS } from "@/robot-controls/hand/modes";
import { beforeNext } from "@/robot-controls/hand/takeRobot";
import { isLimp, isRefusal, reasonOf, robotNow } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { failure, NO_LIMIT, type Plan, tell } from "../Run";
import { waitForRobotStatus } from "../trialRunChecks";

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, into }) => {
    tell.info("enteringTeachingMode");
    await step(into("teaching").requestEnterTeaching());
    await step(beforeNext(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
    if (!(await step(waitForRobotStatus("Teaching", ENTERING_MS)))) {
      // Its hold leads out only a robot that reports the mode. This one may be in it all the same; but one that lies
      // stopped would get up.
      if (!isLimp(robotNow())) robot.requestExitTeaching(LEAVING_MS).catch(() => {});
      throw failure("enterTeachingTimeout", "command_timeout");
    }
    const { data } = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE, NO_LIMIT));
    if (isRefusal(data)) throw failure("executionFailed", "command_rejected", reasonOf(data));
    return "playbackComplete";
  };
}
