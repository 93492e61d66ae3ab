import { pause, type Step } from "@/core/flow";
import { type Mission, currentMission, forgetMission, trackMission } from "@/robot-controls/hand/missions";
import { exitMode } from "@/robot-controls/hand/exitMode";
import { getsUpByItself, modes } from "@/robot-controls/hand/modes";
import { rememberMode } from "@/robot-controls/hand/enteredModes";
import { mayBegin, removeOrders, taskStarts } from "@/robot-controls/hand/orders";
import { useHand } from "@/robot-controls/hand/useHand";
import { cancelTask } from "@/robot-controls/run/cancelTask";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";

import { createSmartTasks } from "./smartTasks";
import { changeRun, outcomes } from "./useTaskRun";

const LOOK_AGAIN_MS = 500;
/** A look that gets no answer makes room for the next one. A shorter one would not tell that the robot is gone. */
const LOOK_PATIENCE_MS = 5_000;
/** By then, the robot has reported whether it has got up for the next step. */
const REPORTED_MS = 300;

export const isUnderWay = (state: string) => state === "running" || state === "stopping";

/** Asks until the robot answers. */
export async function readTaskState(step: Step) {
  const tasks = createSmartTasks(robotApi.until(step));
  for (let wasLost = !robotNow().hasReported; ; wasLost = true) {
    try {
      const { state, currentNode } = await step(tasks.getSmartTaskState(LOOK_PATIENCE_MS));
      // A robot that was without power has no run any more.
      return { state: state || (wasLost ? "none" : ""), currentNode };
    } catch {
      await step(pause(LOOK_AGAIN_MS));
    }
  }
}

/** `last`: how the last run has ended. Some robots agree long before they begin, and tell of that run until then. */
export function trackTask(stage: "pending" | "running", last = "") {
  const task: Mission = {
    kind: "task",
    stage,
    async readStage(step) {
      const { state, currentNode } = await step(readTaskState(step));
      changeRun({ node: currentNode });
      const outcome = outcomes.find((each) => each === state);
      // A short run is over before it is seen. Once it was given up, an end tells nothing: the robot may still begin.
      const isNews = outcome && outcome !== last && !task.cancelReason;
      const hasBegun = task.stage === "running" || isUnderWay(state) || isNews;
      if (hasBegun) removeOrders(taskStarts);
      if (isUnderWay(state)) return "running";
      if (hasBegun ? !state : mayBegin(taskStarts)) return undefined;
      // What the robot never began, it has not done.
      if (hasBegun || outcome === "failed") changeRun({ outcome });
      leaveMode(task);
      if (task.cancelReason) await step(pause(REPORTED_MS));
      return "over";
    },
    pollMs: LOOK_AGAIN_MS,
    cancelOnRobot(why) {
      cancelTask();
      // A new holder may have the robot stand up.
      if (why === "stop" && !useHand.getState().hold) robotApi.requestDamping().catch(() => {});
    },
    // Both slides tell the robot themselves.
    onCancelled: (why) => why === "stop" || why === "exit" || cancelTask(),
  };
  trackMission(task);
  return task;
}

// A stopped robot gets up for the next step of its task, until it has heard that there is none.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const task = currentMission("task");
  if (task?.cancelReason && getsUpByItself(robot, before)) task.cancelOnRobot("stop");
});

/** A dance leaves the robot in its mode, in which nobody can drive it. If that is not known yet, the next press ends it. */
function leaveMode({ cancelReason }: Mission) {
  const robot = robotNow();
  rememberMode(robot.accid, "choreography");
  const isStopped = cancelReason === "stop" || cancelReason === "limp";
  const isTaken = cancelReason && useHand.getState().hold;
  if (!isStopped && !isTaken && modes.choreography.isIn(robot)) exitMode(robot.accid);
}

/**
 * A timer, the gamepad, another tablet or the app before its restart may have begun a task. Every screen has a stop then,
 * and the next holder ends the task.
 */
export function trackIfRunning(state: string) {
  if (isUnderWay(state) && !currentMission("task")) trackTask("running");
  return currentMission("task");
}
export async function findRunningTask() {
  const account = await createSmartTasks(robotApi)
    .getSmartTaskState()
    .catch(() => undefined);
  return account && trackIfRunning(account.state);
}
/** A robot that refuses a task may be at another one. */
export function heedRefusal() {
  forgetMission("task");
  void findRunningTask();
}
