import { create } from "zustand";

import { createFlow, type Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import type { Ending } from "@/robot-controls/activity/hold";
import { robotNow } from "@/robot-link";

import type { WorkItem, WorkSource } from "../works/WorkItem";
import { type RunTextKey, runText } from "./RunFailure";
import { runOnRobot, takeRobotForRun } from "./runOnRobot";
import { planChoreography } from "./sequences/planChoreography";
import { planTaughtMotion } from "./sequences/planTaughtMotion";
import { planOfficialAction } from "./sequences/planOfficialAction";
import { planOfficialDance } from "./sequences/planOfficialDance";
import type { Plan } from "./sequences/Plan";
import { planImitation } from "./sequences/planImitation";
import { failedWith, type Outcome, reportRun } from "./usageEvents";

const planners: Record<WorkSource, (work: WorkItem) => Plan | Promise<Plan>> = {
  official: planOfficialDance,
  official_action: planOfficialAction,
  choreography: planChoreography,
  video_imitation: planImitation,
  manual_teach: planTaughtMotion,
};

const interrupted: Outcome = { result: "interrupted" };
const outcomes: Record<Ending, Outcome> = {
  stop: { result: "emergency_stop" },
  limp: { result: "emergency_stop" },
  lost: failedWith("robot_disconnected"),
  exit: interrupted,
  taken: interrupted,
  left: interrupted,
  over: interrupted,
};

/** The work that the robot is performing for this app. */
export const useRunningWork = create<{ work?: WorkItem }>(() => ({}));

const flow = createFlow();

/**
 * Lets the connected robot perform a work. The run continues when its screen is closed; a newer run replaces it.
 * `reload` is called if a server refuses a file of the work: its address may have expired.
 */
export const runWork = (work: WorkItem, reload = () => {}) => flow.run(perform, work, reload);

async function perform(step: Step, work: WorkItem, reload: () => void) {
  // The end of a run is only recorded if its start was recorded, too.
  let record = (_: Outcome) => {};
  // The robot is taken before the run is planned, which may take a while. If the user stops the robot or leaves the app
  // meanwhile, the run ends.
  const hold = robotNow().isConnected
    ? await step(takeRobotForRun(step, { onEnd: (ending) => record(outcomes[ending]) }))
    : undefined;
  const plan = await step(planners[work.source](work));
  if (typeof plan === "string") return toastApi.error(runText(plan));

  record = reportRun(work);
  if (!hold) {
    record(failedWith("robot_disconnected"));
    return toastApi.error(runText("robotDisconnected"));
  }
  useRunningWork.setState({ work });
  step.atEnd(() => useRunningWork.setState({ work: undefined }));
  const onFailed = (error: Error) => {
    if (error instanceof RequestError && error.status) reload();
    toastApi.error(error.message);
  };
  const onDone = (word: RunTextKey) => toastApi.success(runText(word));
  await step(runOnRobot(step, hold, { perform: plan, record, onDone, onFailed }));
}
