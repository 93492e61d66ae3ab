import { create } from "zustand";

import { createFlow, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { coverRun } from "@/robot-controls/run/runs";
import { useStops } from "@/robot-controls/stop/stopRobot";
import { robotApi, useRobotStore } from "@/robot-link";

import type { WorkItem, WorkSource } from "../works/WorkItem";
import { forgetLateAnswers } from "./lateAnswers";
import { failureText, type Plan, type Run, tell } from "./Run";
import { choreography } from "./sequences/choreography";
import { manualTeach } from "./sequences/manualTeach";
import { officialAction } from "./sequences/officialAction";
import { officialDance } from "./sequences/officialDance";
import { videoImitation } from "./sequences/videoImitation";
import { type Outcome, resolveFailureFromError, trackRun } from "./usageEvents";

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
/** What an ended run still does on the robot, such as leaving a mode: a newer one waits for it. */
let lastClosing: Promise<unknown> = Promise.resolve();

/** Has the connected robot perform a work. The run outlives the screen that started it; a newer one replaces it. */
export const runWork = (work: WorkItem) => flow.run(perform, work);

async function perform(step: Step, work: WorkItem) {
  const plan = await step(sequences[work.source](work));
  if (typeof plan === "string") return tell.error(plan);

  forgetLateAnswers();
  let wasStopped = false;
  const record = trackRun(work);
  if (!useRobotStore.getState().robot.isConnected) {
    record({ result: "failure", failureCode: "robot_disconnected" });
    return tell.error("robotDisconnected");
  }
  const end = (outcome: Outcome) => {
    if (step.signal.aborted) return;
    record(outcome);
    flow.stop();
  };
  const stop = () => {
    wasStopped = true;
    end({ result: "emergency_stop" });
  };
  // A newer run has begun.
  step.atEnd(() => record({ result: "interrupted" }));
  step.atEnd(coverRun({ onStop: stop, onExit: () => end({ result: "interrupted" }) }));
  step.atEnd(watchRobot(stop, () => end({ result: "failure", failureCode: "robot_disconnected" })));
  useRunningWork.setState({ work });
  step.atEnd(() => useRunningWork.setState({ work: undefined }));

  const closing = <Result>(work: Promise<Result>) => {
    lastClosing = Promise.allSettled([lastClosing, work]);
    return work;
  };
  const run: Run = {
    work,
    robot: robotApi.until(step),
    record,
    copy: closing,
    closing,
    walkAgain: () => {
      const isStopped =
        wasStopped || useStops.getState().unanswered > 0 || useRobotStore.getState().robot.robotStatus === "Damped";
      return isStopped ? Promise.resolve() : robotApi.requestSetWalkMode();
    },
  };
  await step(lastClosing);
  try {
    await step(plan(step, run));
  } catch (error) {
    record(resolveFailureFromError(error));
    toastApi.error(failureText(error, work.source === "video_imitation" ? "runFailedRetry" : "executionFailed"));
  }
}

/** A robot that turns limp was stopped, by whomever; one that is gone ends the run for the app. */
function watchRobot(onStopped: () => void, onGone: () => void) {
  return useRobotStore.subscribe(({ robot }, { robot: before }) => {
    if (robot.robotStatus === "Damped" && before.robotStatus !== "Damped") onStopped();
    // Not at once: a step that waits for the robot is the first to know, and tells the user.
    else if (!robot.isConnected && before.isConnected) setTimeout(onGone);
  });
}
