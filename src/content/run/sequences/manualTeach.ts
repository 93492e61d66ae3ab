import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { ENTERING_MS, LEAVING_MS } from "@/robot-controls/hand/modes";
import { REPORT_MS } from "@/robot-controls/hand/orders";
import { finishBeforeNextHold } from "@/robot-controls/hand/takeRobot";
import { isLimp, isRefusal, reasonOf, robotNow } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { failure, textOf } from "../RunFailure";
import { waitForRobotStatus } from "../trialRunChecks";
import type { Plan } from "./Plan";

export function manualTeach({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, into }) => {
    toastApi.info(textOf("enteringTeachingMode"));
    try {
      await step(into("teaching").requestEnterTeaching());
      await step(finishBeforeNextHold(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step)));
      if (!(await step(waitForRobotStatus("Teaching", ENTERING_MS))))
        throw failure("enterTeachingTimeout", "command_timeout");
      // `into` again: the robot may have entered the mode although it has refused to. It then has to leave it, too.
      const { data } = await step(into("teaching").requestPlaybackTrajectory(TEACH_TEMP_FILE));
      if (isRefusal(data)) throw failure("executionFailed", "command_rejected", reasonOf(data));
      return "playbackComplete";
    } catch (error) {
      // The robot may be in the teaching mode without having reported it. In this case, the end of the hold does not
      // make the robot leave the mode, so this does. But a stopped robot would stand up for this command. A robot
      // reports a stop within `REPORT_MS`.
      await step(pause(REPORT_MS));
      if (!isLimp(robotNow())) robot.requestExitTeaching(LEAVING_MS).catch(() => {});
      throw error;
    }
  };
}
