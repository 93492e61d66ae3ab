import { pause, type Step } from "@/core/flow";
import { type Mission, missionNow, forget, lookAfter } from "@/robot-controls/hand/missions";
import { leadOut } from "@/robot-controls/hand/leadOut";
import { getsUpUnasked, modes } from "@/robot-controls/hand/modes";
import { rememberMode } from "@/robot-controls/hand/modesLeft";
import { mayBegin, settleOrders, starting } from "@/robot-controls/hand/orders";
import { useHand } from "@/robot-controls/hand/useHand";
import { dropTask } from "@/robot-controls/run/dropTask";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";

import { createSmartTasks } from "./smartTasks";
import { changeRun, outcomes } from "./useTaskRun";

const LOOK_AGAIN_MS = 500;
/** A look that gets no answer makes room for the next one. A shorter one would not tell that the robot is gone. */
const LOOK_PATIENCE_MS = 5_000;
/** By then, the robot has reported whether it has got up for the next step. */
const REPORTED_MS = 300;

export const goesOn = (state: string) => state === "running" || state === "stopping";

/** Asks until the robot answers. */
export async function nextState(step: Step) {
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
export function lookAfterTask(stage: "due" | "running", last = "") {
  const task: Mission = {
    kind: "task",
    stage,
    async look(step) {
      const { state, currentNode } = await step(nextState(step));
      changeRun({ node: currentNode });
      const outcome = outcomes.find((each) => each === state);
      // A short run is over before it is seen. Once it was given up, an end tells nothing: the robot may still begin.
      const isNews = outcome && outcome !== last && !task.givenUp;
      const hasBegun = task.stage === "running" || goesOn(state) || isNews;
      if (hasBegun) settleOrders(starting);
      if (goesOn(state)) return "running";
      if (hasBegun ? !state : mayBegin(starting)) return undefined;
      // What the robot never began, it has not done.
      if (hasBegun || outcome === "failed") changeRun({ outcome });
      leaveMode(task);
      if (task.givenUp) await step(pause(REPORTED_MS));
      return "over";
    },
    lookAgainMs: LOOK_AGAIN_MS,
    drop(why) {
      dropTask();
      // A new holder may have the robot stand up.
      if (why === "stop" && !useHand.getState().hold) robotApi.requestDamping().catch(() => {});
    },
    // Both slides tell the robot themselves.
    onGivenUp: (why) => why === "stop" || why === "exit" || dropTask(),
  };
  lookAfter(task);
  return task;
}

// A stopped robot gets up for the next step of its task, until it has heard that there is none.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const task = missionNow("task");
  if (task?.givenUp && getsUpUnasked(robot, before)) task.drop("stop");
});

/** A dance leaves the robot in its mode, in which nobody can drive it. If that is not known yet, the next press ends it. */
function leaveMode({ givenUp }: Mission) {
  const robot = robotNow();
  rememberMode(robot.accid, "choreography");
  const isStopped = givenUp === "stop" || givenUp === "limp";
  const isTaken = givenUp && useHand.getState().hold;
  if (!isStopped && !isTaken && modes.choreography.isIn(robot)) leadOut(robot.accid);
}

/**
 * A timer, the gamepad, another tablet or the app before its restart may have begun a task. Every screen has a stop then,
 * and the next holder ends the task.
 */
export function heedTask(state: string) {
  if (goesOn(state) && !missionNow("task")) lookAfterTask("running");
  return missionNow("task");
}
export async function lookForTask() {
  const account = await createSmartTasks(robotApi)
    .getSmartTaskState()
    .catch(() => undefined);
  return account && heedTask(account.state);
}
/** A robot that refuses a task may be at another one. */
export function heedRefusal() {
  forget("task");
  void lookForTask();
}
