import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { requireRunSuccess } from "@/content/run/RunFailure";
import { runTrial } from "@/content/run/runTrial";
import type { Step } from "@/core/flow";
import type { Hold } from "@/robot-controls/activity/hold";
import { robotNow } from "@/robot-link";

/** Lets the robot play the recording. The robot stays in teaching mode, or enters it again. */
export function tryRecording(step: Step) {
  const failed = "manualTeach.toast.trialFailed";
  async function perform(step: Step, { robot }: Hold) {
    if (robotNow().robotStatus !== "Teaching")
      await step(requireRunSuccess(robot.requestEnterTeaching(), "manualTeach.toast.enterFailed"));
    await step(requireRunSuccess(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE), failed));
  }
  return runTrial(step, { perform, done: "manualTeach.toast.trialSuccess", failed, keepsMode: "teaching" });
}
