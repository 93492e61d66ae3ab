import { create } from "zustand";

import { createFlow, type Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { coverRun } from "@/robot-controls/run/runs";
import { watchStops } from "@/robot-controls/stop/stopRobot";
import { robotApi, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import type { WorkItem, WorkSource } from "../works/WorkItem";
import { holdNextRun, takeOver } from "./performance";
import { outcomeOf, type Plan, robotNow, type Run, tell } from "./Run";
import { choreography } from "./sequences/choreography";
import { manualTeach } from "./sequences/manualTeach";
import { officialAction } from "./sequences/officialAction";
import { officialDance } from "./sequences/officialDance";
import { videoImitation } from "./sequences/videoImitation";
import { failed, type Outcome, trackRun } from "./usageEvents";

const sequences: Record<WorkSource, (work: WorkItem) => Plan | Promise<Plan>> = {
  official: officialDance,
  official_action: officialAction,
  choreography,
  video_imitation: videoImitation,
  manual_teach: manualTeach,
};

/** The work that the app has the robot perform by now. */
export const useRunningWork = create<{ work?: WorkItem }>(() => ({}));

const flow = createFlow();

/**
 * Has the connected robot perform a work. The run outlives the screen that started it; a newer one replaces it.
 * `onRefused`: the address of a file no longer holds, so that the work must be loaded anew.
 */
export const runWork = (work: WorkItem, onRefused = () => {}) => flow.run(perform, work, onRefused);

async function perform(step: Step, work: WorkItem, onRefused: () => void) {
  const plan = await step(sequences[work.source](work));
  if (typeof plan === "string") return tell.error(plan);

  const record = trackRun(work);
  if (!robotNow().isConnected) {
    record(failed("robot_disconnected"));
    return tell.error("robotDisconnected");
  }
  const endAs = (outcome: Outcome) => {
    if (step.signal.aborted) return;
    record(outcome);
    flow.stop();
  };
  useRunningWork.setState({ work });
  step.atEnd(() => useRunningWork.setState({ work: undefined }));
  step.atEnd(
    coverRun({ onStop: () => endAs({ result: "emergency_stop" }), onExit: () => endAs({ result: "interrupted" }) }),
  );
  step.atEnd(watchRobot(endAs));
  // Nobody has ended it: a newer run has begun.
  step.atEnd(() => record({ result: "interrupted" }));

  /** Waits for the robot's answer to a slide: what has ended meanwhile, has ended by that. */
  const hasStopped = watchStops();
  const lastWorks: (() => Promise<unknown>)[] = [];
  const finish = () => Promise.all(lastWorks.splice(0).map((work) => holdNextRun(work())));
  step.atEnd(finish);
  const run: Run = {
    robot: robotApi.until(step),
    succeed: () => record({ result: "success" }),
    unlessStopped: (command) =>
      hasStopped().then((isStopped) => isStopped || robotNow().robotStatus === "Damped" || command()),
    atLast: (work) => void lastWorks.push(work),
  };

  await step(takeOver());
  try {
    const word = await step(plan(step, run));
    await step(hasStopped());
    record({ result: "success" });
    tell.success(word);
  } catch (error) {
    console.warn("[run] failed", work.source, error);
    await step(hasStopped());
    record(outcomeOf(error));
    if (error instanceof RequestError && error.status === 403) onRefused();
    // A lost link tells of itself.
    if (robotNow().isConnected) toastApi.error((error as Error).message);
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
