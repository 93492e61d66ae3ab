import { ENTERING_MS, LEAVING_MS, modes } from "@/robot-controls/hand/modes";
import { beforeNext } from "@/robot-controls/hand/takeRobot";
import { isAccepted, reasonOf } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { failure, NO_LIMIT, type Plan, robotNow, tell } from "../Run";
import { waitForRobotStatus } from "../trialRunChecks";

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, into }) => {
    tell.info("enteringTeachingMode");
    try {
      await step(into(modes.teaching).requestEnterTeaching());
      await step(beforeNext(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
      const isTeaching = await step(waitForRobotStatus("Teaching", ENTERING_MS));
      if (!isTeaching) throw failure("enterTeachingTimeout", "command_timeout");
      const { data } = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE, NO_LIMIT));
      if (!isAccepted(data)) throw failure("executionFailed", "command_rejected", reasonOf(data));
    } catch (error) {
      // One that reports the mode is led out of it by its hold. Any other may be in it, or on its way, all the same; but
      // one that lies stopped would get up.
      const isStopped = robotNow().robotStatus === "Damped";
      if (!isStopped && !modes.teaching.isIn(robotNow())) robot.requestExitTeaching(LEAVING_MS).catch(() => {});
      throw error;
    }
    return "playbackComplete";
  };
}
