import { create } from "zustand";

import { createFlow, type Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";

import type { WorkItem, WorkSource } from "../works/WorkItem";
import { type Plan, tell } from "./Run";
import { runOnRobot, takeRobotForRun } from "./runOnRobot";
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
  let record = (_: Outcome) => {};
  // Before the first question to the robot: whoever stops it or leaves meanwhile, ends all that was to follow.
  const hold = robotNow().isConnected && (await step(takeRobotForRun(step, (outcome) => record(outcome))));
  const plan = await step(sequences[work.source](work));
  if (typeof plan === "string") return tell.error(plan);

  record = trackRun(work);
  if (!hold) {
    record(failed("robot_disconnected"));
    return tell.error("robotDisconnected");
  }
  useRunningWork.setState({ work });
  step.atEnd(() => useRunningWork.setState({ work: undefined }));
  const onFailed = (error: Error) => {
    if (error instanceof RequestError && error.status === 403) onRefused();
    // A lost link tells of itself.
    if (robotNow().isConnected) toastApi.error(error.message);
  };
  await step(runOnRobot(step, hold, { perform: plan, record, onDone: tell.success, onFailed }));
}
