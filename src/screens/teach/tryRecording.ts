import { robotFiles, TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { requireSuccess } from "@/content/run/RunFailure";
import { runTrial } from "@/content/run/runTrial";
import { waitForRobotStatus } from "@/content/run/trialRunChecks";
import type { Step } from "@/core/flow";
import type { Hold } from "@/robot-controls/hand/hold";
import { ENTERING_MS } from "@/robot-controls/hand/modes";
import { finishBeforeNextHold } from "@/robot-controls/hand/takeRobot";
import { type Reply, robotNow } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";

/**
 * Lets the robot play the recording. The robot stays in teaching mode. If it has left that mode, `enter` brings it
 * back.
 */
export async function tryRecording(step: Step, enter: (robot: Moves) => Promise<Reply>, recording?: string) {
  const failed = "manualTeach.toast.trialFailed";
  async function perform(step: Step, { robot }: Hold) {
    if (robotNow().robotStatus !== "Teaching") {
      await step(requireSuccess(enter(robot), "manualTeach.toast.enterFailed"));
      // The robot may answer before it has reached the mode. Until then, it refuses to play.
      await step(waitForRobotStatus("Teaching", ENTERING_MS));
    }
    // Another tablet may have made the robot play something else, which replaces the recording on the robot.
    if (recording) await step(finishBeforeNextHold(robotFiles.putManualTeachTemp(recording, step)));
    await step(requireSuccess(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE), failed));
  }
  await step(runTrial(step, { perform, done: "manualTeach.toast.trialSuccess", failed, keepsMode: "teaching" }));
}
