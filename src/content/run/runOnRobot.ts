import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { onAppLeft } from "@/platform/onAppLeft";
import type { Hold, JobOptions } from "@/robot-controls/activity/hold";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { untilStopsAreAnswered } from "@/robot-controls/stop/stops";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { outcomeOf } from "./RunFailure";
import type { Outcome } from "./usageEvents";

type Performing<End> = {
  /** Sends all commands to the robot, and resolves when the work has ended. */
  perform(step: Step, hold: Hold): Promise<End>;
  /** Records how the run has ended. Only the first call counts. */
  record?(outcome: Outcome): void;
  onDone(end: End): void;
  /** Not called if the user, a stop or a lost link has ended the run. */
  onFailed(error: Error): void;
};

/**
 * Takes the robot to perform a work. The hold ends if the link is lost, since the app could no longer follow the
 * performance.
 */
export function takeRobotForRun(step: Step, { keepsMode, onEnd }: Pick<JobOptions, "keepsMode" | "onEnd"> = {}) {
  let hasLeftApp = false;
  step.atEnd(onAppLeft(() => (hasLeftApp = true)));
  return takeRobot(step, {
    keepsMode,
    endsWithLink: true,
    onEnd(ending) {
      if (ending === "limp") toastApi.info(i18n.t("common.components.emergencyStopSlider.stoppedTitle"));
      // A run that is still being prepared ends when the user leaves the app. The user may only have read a
      // notification, so a toast explains the end.
      if (ending === "left" && hasLeftApp) toastApi.info(i18n.t("common.runner.canceled"), { duration: 10_000 });
      onEnd?.(ending);
    },
  });
}

/** Lets the robot perform while an overlay with the stop slider covers the app. */
export async function runOnRobot<End>(step: Step, hold: Hold, { perform, record, onDone, onFailed }: Performing<End>) {
  hold.cover();
  try {
    const end = await step(perform(step, hold));
    // Waits for the answer to a pending stop. If the stop has ended the work, the flow ends here.
    await step(untilStopsAreAnswered());
    record?.({ result: "success" });
    onDone(end);
  } catch (error) {
    console.warn("[run] failed", error);
    await step(untilStopsAreAnswered());
    record?.(outcomeOf(error));
    // If the link is lost, `onFailed` is not called: the user already sees a message about the link.
    return robotNow().isConnected ? onFailed(error as Error) : hold.end("lost");
  }
  await step(hold.leaveModeNow().catch((error) => console.warn("[run] the robot has not left its mode", error)));
}
