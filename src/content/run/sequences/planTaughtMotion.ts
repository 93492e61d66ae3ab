import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { ENTERING_MS, LEAVING_MS } from "@/robot-controls/activity/modes";
import { REPORT_DELAY_MS } from "@/robot-controls/activity/orders";
import { isLimp, isRefusal, reasonOf, robotNow } from "@/robot-link";

import { robotFiles, TEACH_TEMP_FILE } from "../../robot-files/robotFiles";
import type { WorkItem } from "../../works/WorkItem";
import { createRunFailure, runText } from "../RunFailure";
import { waitForRobotStatus } from "../trialRunChecks";
import type { Plan } from "./Plan";

export function planTaughtMotion({ teachTempFileUrl }: WorkItem): Plan {
  if (!teachTempFileUrl) return "teachFileMissing";
  return async (step, { robot, into }) => {
    const { requestEnterTeaching, requestPlaybackTrajectory } = into("teaching");
    toastApi.info(runText("enteringTeachingMode"));
    try {
      await step(requestEnterTeaching());
      await step(robotFiles.uploadManualTeachTemp(teachTempFileUrl, step));
      if (!(await step(waitForRobotStatus("Teaching", ENTERING_MS))))
        throw createRunFailure("enterTeachingTimeout", "command_timeout");
      const { data } = await step(requestPlaybackTrajectory(TEACH_TEMP_FILE));
      if (isRefusal(data)) throw createRunFailure("executionFailed", "command_rejected", reasonOf(data));
      return "playbackComplete";
    } catch (error) {
      // The robot may be in the teaching mode without having reported it, so it is told to leave. A stopped robot would
      // stand up for this command. The pause gives the robot time to report a stop at its gamepad.
      await step(pause(REPORT_DELAY_MS));
      if (!isLimp(robotNow())) robot.requestExitTeaching(LEAVING_MS).catch(() => {});
      throw error;
    }
  };
}
