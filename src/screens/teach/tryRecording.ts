import { ENTERING_MS } from "@/content/run/leaveTeaching";
import { robotNow, RunFailure } from "@/content/run/Run";
import { runOnRobot } from "@/content/run/runOnRobot";
import { waitForRobotStatus } from "@/content/run/trialRunChecks";
import { failed } from "@/content/run/usageEvents";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { createFlow, type Step } from "@/core/flow";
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

/** Shows a stop on every screen for so long, or until the returned function is called. */
function keepStop(milliseconds: number) {
  let letGo = needStop();
  const end = () => {
    letGo();
    letGo = () => {};
  };
  setTimeout(end, milliseconds);
  return end;
}

async function perform(step: Step, seconds: number, enter: () => Promise<Reply>) {
  let isPlaying = false;
  let letGo = () => {};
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
        letGo = keepStop(seconds * 1_000);
        const reply = await step(robot.requestPlaybackTrajectory(TEACH_TEMP_FILE));
        console.log("[teach] playback", reply.data.result);
        demandSuccess(reply, "manualTeach.toast.trialFailed");
      },
      // Without the link or its screen it plays on, and needs the stop.
      record: () => void (robotNow().isConnected && !step.signal.aborted && letGo()),
      onDone: () => toastApi.success(i18n.t("manualTeach.toast.trialSuccess")),
      onFailed(error) {
        // Nobody knows how a playback ends that the link was lost over.
        if (isPlaying && !robotNow().isConnected) return;
        toastApi.error(error instanceof RunFailure ? error.message : i18n.t("manualTeach.toast.trialFailed"));
      },
    }),
  );
}
