import { pause, type Step } from "@/core/flow";
import { isStop } from "@/robot-controls/activity/hold";
import { leaveMode } from "@/robot-controls/activity/leaveMode";
import { currentMission, forgetMission, type Mission, trackMission } from "@/robot-controls/activity/missions";
import { taskStartCommands } from "@/robot-controls/activity/orderKinds";
import { forgetOldestOrder, mayBeginLate } from "@/robot-controls/activity/orders";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { cancelTask } from "@/robot-controls/run/cancelTask";
import { robotApi, robotNow } from "@/robot-link";

import { smartTaskApi } from "./smartTaskApi";
import { changeRun, outcomes } from "./useTaskRun";

/** In milliseconds: how often the robot is asked for the state of its task. */
const POLL_MS = 500;
/** In milliseconds. After this time without an answer, the app asks again. */
const TASK_STATE_MS = 5_000;
/** In milliseconds: how long the robot may take to report that it has got up for the next action of its task. */
const REPORTED_MS = 300;

const isUnderWay = (state: string) => state === "running" || state === "stopping";

/** The state of the latest task, and its current action. Undefined if the robot does not answer. */
const askForState = (step: Step) =>
  smartTaskApi(robotApi.boundTo(step))
    .getSmartTaskState(TASK_STATE_MS)
    .catch(() => undefined);

/** Resolves to the task that the robot is running, if there is one. Asks until the robot answers. */
export async function waitForRunningTask(step: Step) {
  for (;;) {
    const answer = await step(askForState(step));
    if (answer) return trackIfRunning(answer.state);
    await step(pause(POLL_MS));
  }
}

/**
 * Tracks a task until it is over. `answer`: the robot's answer to the command that starts the task. Without it, the
 * task is already running.
 */
export function trackTask(answer?: Promise<unknown>) {
  /**
   * True soon after the robot has confirmed the task. Before, the robot may still report how its previous task has
   * ended.
   */
  let isOwnState = false;
  const trustState = () => setTimeout(() => (isOwnState = true), POLL_MS);
  answer?.then(trustState, () => {});
  let wasSilent = !robotNow().hasReported;
  /** Whether the robot has reported this task as running. */
  let isSeen = false;
  const task: Mission = {
    kind: "task",
    stage: answer ? "pending" : "running",
    async readStage(step) {
      const reply = await step(askForState(step));
      // A robot that was silent and then reports no state was restarted, and is not running the task any more.
      const state = reply?.state || (reply && wasSilent ? "none" : "");
      wasSilent = !reply;
      if (!reply) return undefined;
      changeRun({ node: reply.currentNode });
      if (isUnderWay(state)) {
        if (!isSeen) forgetOldestOrder(taskStartCommands);
        isSeen = true;
        return "running";
      }
      const hasBegun = task.stage === "running";
      // A short task may be over before the first poll, so its outcome also counts soon after the start was confirmed.
      if (hasBegun || (isOwnState && !task.cancelReason))
        changeRun({ outcome: outcomes.find((each) => each === state) });
      // The robot may take long to confirm a task, and may even begin it after a stop. The task then has to be ended.
      if (!hasBegun && mayBeginLate(taskStartCommands)) return undefined;
      // If the robot reports no state of this task, it may still be running. Only a cancelled task is then over.
      const isReported = hasBegun ? !!state : isOwnState;
      if (!isReported && !task.cancelReason) return undefined;
      leaveModeAfter(task);
      if (task.cancelReason) await step(pause(REPORTED_MS));
      return "over";
    },
    pollMs: POLL_MS,
    cancelOnRobot(why) {
      cancelTask();
      // The robot may have got up for the next action. So it is stopped again, unless a new hold needs it to stand.
      if (isStop(why) && !useActivity.getState().hold) robotApi.requestDamping().catch(() => {});
    },
  };
  trackMission(task);
  return task;
}

/** After a task that ends with a dance, the robot is still in its dance mode, and can't be driven. */
function leaveModeAfter({ cancelReason }: Mission) {
  const isTaken = cancelReason && useActivity.getState().hold;
  if (!isStop(cancelReason) && !isTaken) leaveMode(robotNow().accid);
}

/** Tracks a task that the app has not started. Returns the task that is tracked now, if there is one. */
export function trackIfRunning(state: string) {
  if (isUnderWay(state) && !currentMission("task")) trackTask();
  return currentMission("task");
}
/** Asks the robot whether it is running a task. */
export async function findRunningTask() {
  trackIfRunning((await smartTaskApi(robotApi).getSmartTaskState()).state);
}
/** The robot has refused a task, perhaps because it is running another one. That one needs a stop slider. */
export function trackOtherTask() {
  forgetMission("task");
  findRunningTask().catch(() => {});
}
