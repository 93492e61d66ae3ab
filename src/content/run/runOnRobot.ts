import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { coverRun } from "@/robot-controls/run/runs";
import { useStops, watchStops } from "@/robot-controls/stop/stopRobot";
import { robotApi, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { holdNextRun, takeOver } from "./performance";
import { outcomeOf, robotNow, type Run } from "./Run";
import { failed, type Outcome } from "./usageEvents";

type Performing<End> = {
  /** The robot's steps, from the first command on. */
  perform(step: Step, run: Run): Promise<End>;
  /** How it has ended for the app. Only the first call counts: others may follow. */
  record(outcome: Outcome): void;
  onDone(end: End): void;
  /** Not called for what the user, a stop or a lost link has ended. */
  onFailed(error: Error): void;
};

/**
 * Has the connected robot perform, under the cover that holds the stop. `stop` is the flow's own: a stop, an exit, a
 * robot that turns limp and a lost link end it.
 */
export async function runOnRobot<End>(step: Step, stop: () => void, performing: Performing<End>) {
  const { perform, record, onDone, onFailed } = performing;
  const endAs = (outcome: Outcome) => {
    if (step.signal.aborted) return;
    record(outcome);
    stop();
  };
  step.atEnd(
    coverRun({ onStop: () => endAs({ result: "emergency_stop" }), onExit: () => endAs({ result: "interrupted" }) }),
  );
  step.atEnd(watchRobot(endAs));
  // Nobody has ended it: a newer run has begun.
  step.atEnd(() => record({ result: "interrupted" }));

  /** Waits for the robot's answer to a slide: what has ended meanwhile, has ended by that. */
  const hasStopped = watchStops();
  let hasSlid = false;
  step.atEnd(useStops.subscribe(({ unanswered }, before) => void (hasSlid ||= unanswered > before.unanswered)));
  const lastWorks: (() => Promise<unknown>)[] = [];
  const finish = () => Promise.all(lastWorks.splice(0).map((work) => holdNextRun(work())));
  step.atEnd(finish);
  const run: Run = {
    robot: robotApi.until(step),
    succeed: () => record({ result: "success" }),
    mayBegin: () => hasStopped().then(() => void (hasSlid && endAs({ result: "interrupted" }))),
    unlessStopped: (command) =>
      hasStopped().then(async (isStopped) => isStopped || robotNow().robotStatus === "Damped" || command()),
    atLast: (work) => void lastWorks.push(work),
  };

  await step(takeOver());
  await step(run.mayBegin());
  try {
    const end = await step(perform(step, run));
    await step(hasStopped());
    record({ result: "success" });
    onDone(end);
  } catch (error) {
    console.warn("[run] failed", error);
    await step(hasStopped());
    record(outcomeOf(error));
    onFailed(error as Error);
  }
  await step(finish());
}

/** A robot that turns limp was stopped, by whomever; one that is gone ends the run for the app. */
function watchRobot(endAs: (outcome: Outcome) => void) {
  return useRobotStore.subscribe(({ robot }, { robot: before }) => {
    if (robot.robotStatus === "Damped" && before.robotStatus !== "Damped") {
      toastApi.info(i18n.t("common.components.emergencyStopSlider.stoppedTitle"));
      endAs({ result: "emergency_stop" });
    }
    // Not at once: a step that waits for the robot is the first to know, and knows why.
    if (!robot.isConnected && before.isConnected) setTimeout(() => endAs(failed("robot_disconnected")));
  });
}
