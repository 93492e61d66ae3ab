import { robotFiles, TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { requireSuccess } from "@/content/run/RunFailure";
import { runTrial } from "@/content/run/runTrial";
import { waitForRobotStatus } from "@/content/run/trialRunChecks";
import type { Step } from "@/core/flow";
import type { Hold } from "@/robot-controls/activity/hold";
import { ENTERING_MS } from "@/robot-controls/activity/modes";
import { finishBeforeNextHold } from "@/robot-controls/activity/takeRobot";
import { robotNow } from "@/robot-link";

import type { Recording } from "./recording";
import { enterTeaching } from "./teachingMode";

/** Lets the robot play the recording. The robot stays in teaching mode, or enters it again. */
export async function tryRecording(step: Step, recording: Recording) {
  const failed = "manualTeach.toast.trialFailed";
  async function perform(step: Step, { robot }: Hold) {
    if (robotNow().robotStatus !== "Teaching") {
      // Since the recording, the robot may have played another taught motion, which has replaced the file.
      const text = await step(recording.text);
      if (text) await step(finishBeforeNextHold(robotFiles.putManualTeachTemp(text, step)));
      await step(requireSuccess(enterTeaching(robot.requestEnterTeaching()), "manualTeach.toast.enterFailed"));
      // The robot may answer before it has reached the mode. Until then, it refuses to play.
      await step(waitForRobotStatus("Teaching", ENTERING_MS));
    }
    await step(requireSuccess(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE), failed));
  }
  await step(runTrial(step, { perform, done: "manualTeach.toast.trialSuccess", failed, keepsMode: "teaching" }));
}
