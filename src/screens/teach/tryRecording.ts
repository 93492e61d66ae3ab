import { ENTERING_MS } from "@/content/run/leaveTeaching";
import { robotNow, RunFailure } from "@/content/run/Run";
import { runOnRobot } from "@/content/run/runOnRobot";
import { waitForRobotStatus } from "@/content/run/trialRunChecks";
import { failed } from "@/content/run/usageEvents";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { reasonOf, type Reply } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

const trial = createFlow();
export const endTrial = trial.stop;

/** Has the robot play what it was taught, so many seconds; it stays in teaching mode, into which `enter` leads it. */
export const tryRecording = (seconds: number, enter: () => Promise<Reply>) => trial.run(perform, seconds, enter);

function demandSuccess({ data }: Reply, otherwise: TextKey) {
  if (data.result !== "success") throw new RunFailure(reasonOf(data) ?? i18n.t(otherwise), failed("command_rejected"));
}

async function perform(step: Step, seconds: number, enter: () => Promise<Reply>) {
  let isPlaying = false;
  await step(
    runOnRobot(step, trial.stop, {
      async perform(step, { robot, mayBegin }) {
        if (robotNow().robotStatus !== "Teaching") {
          demandSuccess(await step(enter()), "manualTeach.toast.enterFailed");
          // It may say so before it has arrived, and would refuse to play until then.
          await step(waitForRobotStatus("Teaching", ENTERING_MS));
        }
        await step(mayBegin());
        isPlaying = true;
        const playing = robot.requestPlaybackTrajectory(TEACH_TEMP_FILE);
        // It plays on without the link and without this screen.
        const atItsEnd = () => pause(seconds * 1_000);
        void Promise.race([playing.catch(atItsEnd), atItsEnd()]).then(needStop());
        const reply = await step(playing);
        console.log("[teach] playback", reply.data.result);
        demandSuccess(reply, "manualTeach.toast.trialFailed");
      },
      record: () => {},
      onDone: () => toastApi.success(i18n.t("manualTeach.toast.trialSuccess")),
      onFailed(error) {
        // Nobody knows how a playback ends that the link was lost over.
        if (isPlaying && !robotNow().isConnected) return;
        toastApi.error(error instanceof RunFailure ? error.message : i18n.t("manualTeach.toast.trialFailed"));
      },
    }),
  );
}
