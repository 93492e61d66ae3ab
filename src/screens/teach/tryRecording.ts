import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { robotNow, RunFailure } from "@/content/run/Run";
import { runOnRobot, takeStage } from "@/content/run/runOnRobot";
import { waitForRobotStatus } from "@/content/run/trialRunChecks";
import { failed, type Outcome } from "@/content/run/usageEvents";
import { createFlow, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { ENTERING_MS } from "@/robot-controls/hand/modes";
import { reasonOf, type Reply } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n, type TextKey } from "@/texts";

const trial = createFlow();
export const endTrial = trial.stop;

type Enter = (robot: Moves) => Promise<Reply>;

/** Has the robot play what it was taught; it stays in teaching mode, into which `enter` leads it. */
export const tryRecording = (enter: Enter) => trial.run(perform, enter);

function demandSuccess({ data }: Reply, otherwise: TextKey) {
  if (data.result !== "success") throw new RunFailure(reasonOf(data) ?? i18n.t(otherwise), failed("command_rejected"));
}

async function perform(step: Step, enter: Enter) {
  const record = ({ result }: Outcome) => console.log("[teach] trial", result);
  const hold = await step(takeStage(step, record));
  let isPlaying = false;
  await step(
    runOnRobot(step, hold, {
      async perform(step, { robot }) {
        if (robotNow().robotStatus !== "Teaching") {
          demandSuccess(await step(enter(robot)), "manualTeach.toast.enterFailed");
          // It may say so before it has arrived, and would refuse to play until then.
          await step(waitForRobotStatus("Teaching", ENTERING_MS));
        }
        isPlaying = true;
        const reply = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE));
        console.log("[teach] playback", reply.data.result);
        demandSuccess(reply, "manualTeach.toast.trialFailed");
      },
      record,
      onDone: () => toastApi.success(i18n.t("manualTeach.toast.trialSuccess")),
      onFailed(error) {
        // Without the link it plays on, and nobody knows how that ends.
        if (isPlaying && !robotNow().isConnected) return;
        toastApi.error(error instanceof RunFailure ? error.message : i18n.t("manualTeach.toast.trialFailed"));
      },
    }),
  );
}
