import { create } from "zustand";

import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Job } from "@/robot-controls/hand/hold";
import { leaveMode } from "@/robot-controls/hand/leaveMode";
import { modes } from "@/robot-controls/hand/modes";
import { whileHeard } from "@/robot-controls/hand/orders";
import { takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { isFree, useHand } from "@/robot-controls/hand/useHand";
import { dropTask } from "@/robot-controls/run/dropTask";
import { useStops } from "@/robot-controls/stop/stops";
import { needStop } from "@/robot-controls/stop/needStop";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n, type TextKey } from "@/texts";

import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowData } from "../model/graph";
import { hasExecutableActions } from "../model/actions";
import type { WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { createSmartTasks, runSmartTask, runSmartTaskDraft, TaskRefusal, tellFailure } from "./smartTasks";

type SmartTasks = ReturnType<typeof createSmartTasks>;

type TaskRun = {
  /** Of a task that the robot keeps; a draft is tried without one. */
  name?: string;
  /** The robot has not taken the task yet. */
  isPreparing: boolean;
  /** The action that the robot is at. */
  node?: string;
};

/** The task that the app has the robot go through. */
export const useTaskRun = create<{ run?: TaskRun }>(() => ({}));
/** For screens: a robot that the user has given up holds nobody back. Joined again, it does. */
export function useCurrentRun() {
  const run = useTaskRun((state) => state.run);
  const isGivenUp = useRobotStore(({ robot }) => robot.isManualDisconnect);
  return isGivenUp ? undefined : run;
}
const change = (run: Partial<TaskRun>) => useTaskRun.setState(({ run: last }) => ({ run: { ...last!, ...run } }));

/** For a task that the app has not begun, or of which it has lost sight, there is only a stop. */
let isWatching = false;
const watching = createFlow((isRunning) => void (isWatching = isRunning));
/** Some robots agree long before they begin, and tell until then how their last run has ended. */
const LATE_MS = 8_000;

const POLL_INTERVAL = 500;
/** A poll that gets no answer makes room for the next one. Shorter ones would not tell that the robot is gone. */
const POLL_PATIENCE = 5_000;
const goesOn = (state: string) => state === "running" || state === "stopping";

const flow = createFlow();

/** What is said on the way. */
const inEditor = {
  toWalk: "smartTask.messages.switchingWalkMode",
  begun: "smartTask.messages.triggered",
  success: "smartTask.messages.runCompleted",
  failed: "smartTask.messages.runFailed",
  stopped: "smartTask.messages.stopped",
  refused: "common.runner.runFailedRetry",
} satisfies Record<string, TextKey>;
const inConsole: Task["words"] = {
  ...inEditor,
  toWalk: "smartTask.inConsole.switchingToWalk",
  failed: "smartTask.inConsole.runFailed",
  refused: "smartTask.inConsole.triggerFailed",
};

type Task = {
  name?: string;
  words: Record<keyof typeof inEditor, TextKey>;
  /** What the robot will go through. */
  prepare(tasks: SmartTasks, step: Step): Promise<WorkflowData>;
  begin(robot: Moves): Promise<unknown>;
};

/** Has the robot go through one of its tasks, and follows it to its end. */
export const runTask = (name: string) =>
  flow.run(perform, {
    name,
    words: inConsole,
    prepare: async (tasks) => graphToWorkflowData(await tasks.loadSmartTaskGraph(name), name),
    begin: (robot) => runSmartTask(robot, name),
  });

/** Has the robot go through the draft as it is now, without keeping it. */
export function tryDraft() {
  const draft = useWorkflowStore.getState();
  if (!hasExecutableActions(draft.workflow))
    return toastApi.error(i18n.t("smartTask.messages.addExecutableActionFirst"));
  const graph = draftToGraph(draft, true);
  flow.run(perform, {
    words: inEditor,
    async prepare(tasks, step) {
      toastApi.show(i18n.t("smartTask.messages.validating"));
      const { ok, errors } = await step(tasks.validateSmartTask(graph));
      if (!ok) throw new TaskRefusal(errors[0] || i18n.t("smartTask.messages.validationFailed"));
      return draft.workflow;
    },
    begin: (robot) => runSmartTaskDraft(robot, graph),
  });
}

/** Follows what the robot goes through already, unless the app does so. */
export function followTask(name?: string) {
  if (useTaskRun.getState().run) return;
  flow.run(async (step) => {
    useTaskRun.setState({ run: { name, isPreparing: false } });
    step.atEnd(() => useTaskRun.setState({ run: undefined }));
    const isAtIt = goesOn((await step(nextState(step))).state);
    if (isAtIt) await step(follow(step, { words: inEditor, ...createWish() }));
  });
}

/**
 * A timer, the gamepad, another tablet or the app before its restart has begun it: there is a stop on every screen, and
 * whoever takes the robot ends it.
 */
export function heedTask(state: string) {
  if (!goesOn(state) || useTaskRun.getState().run || isWatching) return;
  watching.run((step) => follow(step, createWish()));
}

export async function lookForTask() {
  const account = await createSmartTasks(robotApi)
    .getSmartTaskState()
    .catch(() => undefined);
  if (account) heedTask(account.state);
}

/** Whether the robot is still to go through its task. */
function createWish() {
  let isWanted = true;
  const job: Job = {
    isFollowed: true,
    onEnd(ending, isAsked) {
      isWanted = false;
      // A stop does so itself, and another robot has a task of its own.
      if (isAsked && !["stop", "over", "lost"].includes(ending)) dropTask();
    },
  };
  return { job, isWanted: () => isWanted };
}

async function perform(step: Step, { name, words, prepare, begin }: Task) {
  const tasks = createSmartTasks(robotApi.until(step));
  useTaskRun.setState({ run: { name, isPreparing: true } });
  step.atEnd(() => useTaskRun.setState({ run: undefined }));
  const { job, isWanted } = createWish();
  const { robot } = await step(takeRobot(step, job));
  try {
    const workflow = await step(prepare(tasks, step));
    // With a task that it keeps, the robot has got all files: without internet, they are those of that day.
    if (!name || (await step(readIsOnline()))) await step(syncWorkflowChoreographyActions(workflow, step));
    if (robotNow().robotStatus !== "Walk") {
      toastApi.info(i18n.t(words.toWalk));
      await step(robot.requestSetWalkMode());
    }
  } catch (error) {
    return tellFailure(error, words.refused);
  }
  const { state: last } = await step(nextState(step));
  // What was to be ended is over by now, and this one is not to be taken for it.
  watching.stop();
  await step(follow(step, { words, beginning: begin(robot), last, isWanted }));
}

/** Asks until the robot answers. */
async function nextState(step: Step) {
  const tasks = createSmartTasks(robotApi.until(step));
  for (;;) {
    try {
      return await step(tasks.getSmartTaskState(POLL_PATIENCE));
    } catch {
      await step(pause(POLL_INTERVAL));
    }
  }
}

const endings = { success: "success", failed: "error", stopped: "info" } as const;
const isEnding = (state: string): state is keyof typeof endings => Object.hasOwn(endings, state);

type Following = {
  /** Without them, nothing is said. */
  words?: Task["words"];
  /** The answer to the request, unless the robot is at it already. */
  beginning?: Promise<unknown>;
  /** How its last run has ended: some tell that until they begin, long after they have agreed. */
  last?: string;
  isWanted: () => boolean;
  /** The hold of a task that was not begun with one: it gets it once nobody else moves the robot. */
  job?: Job;
  /** So many stops were done before the robot was asked. */
  done?: number;
};

/** From the request on. What nobody wants any more is ended, also when the robot begins late. */
async function follow(step: Step, { words, beginning, last, isWanted, job, ...asked }: Following): Promise<void> {
  step.atEnd(needStop());
  const { accid, isConnected } = robotNow();
  let wasGone = !isConnected;
  let isLimp = false;
  step.atEnd(
    useRobotStore.subscribe(({ robot }, { robot: before }) => {
      wasGone ||= !robot.isConnected;
      isLimp ||= robot.robotStatus === "Damped" && before.robotStatus !== "Damped";
    }),
  );
  const { done = useStops.getState().done } = asked;
  const lookOut = () => watching.run((step) => follow(step, { last: "", isWanted: () => false, done }));

  const failure = beginning && (await step(failureOf(step, beginning)));
  if (failure && words) {
    if (isWanted()) tellFailure(failure.error, words.refused);
    // One that refuses may be at another task.
    if (failure.error instanceof TaskRefusal) void lookForTask();
    else lookOut();
    return;
  }
  if (beginning && words && isWanted()) {
    change({ isPreparing: false });
    toastApi.success(i18n.t(words.begun));
  }

  const latest = Date.now() + LATE_MS;
  for (let hasRun = last === undefined; ;) {
    const { state, currentNode } = await step(nextState(step));
    // What another robot does is none of this one's task.
    if (accid && robotNow().accid !== accid) return;
    if (words) change({ node: currentNode });
    const isStopped = useStops.getState().done > done;
    const isGivenUp = isStopped || isLimp || !isWanted();
    if (state === "running" && isGivenUp) {
      // A stopped robot that has not dropped its task would get up for the next step.
      dropTask();
      if (isStopped) robotApi.requestDamping().catch(() => {});
    } else if (state === "running" && job && isFree(useHand.getState())) {
      const hold = takeAtOnce({ ...job, hasBegun: true });
      step.atEnd(() => hold.end("over"));
    }
    // A short one is over before it is seen. After a stop, an end tells nothing: it may still begin.
    hasRun ||= goesOn(state) || (!isGivenUp && isEnding(state) && state !== last);
    // Without a state after a lost link, the robot was restarted: there is no run any more.
    const isOver = hasRun ? state || wasGone : Date.now() >= latest || (words && isGivenUp);
    if (isOver && !goesOn(state)) {
      if (!hasRun && isGivenUp && words) return lookOut();
      // What it never began, it has not done. In the editor, a stop has told of itself.
      const isTold = hasRun ? !(isStopped && words === inEditor) : state === "failed";
      if (words && isTold && isEnding(state)) toastApi[endings[state]](i18n.t(words[state]));
      const isLeft = isWanted() || !useHand.getState().hold;
      if (isLeft && !isStopped && !isLimp) leaveDance();
      return;
    }
    await step(pause(POLL_INTERVAL));
  }
}

/** A task that ends with a dance leaves the robot in its mode, in which nobody can drive it. */
function leaveDance() {
  const robot = robotNow();
  if (modes.choreography.isIn(robot)) leaveMode(robot.accid, 0, "choreography");
}

/** Why the robot has not begun; nothing once it has. */
async function failureOf(step: Step, beginning: Promise<unknown>) {
  let answer: { error?: unknown } | undefined;
  const listening = whileHeard();
  const heard = beginning.then(
    () => void (answer = {}),
    (error) => void (answer = { error }),
  );
  for (;;) {
    await step(Promise.race([heard, pause(POLL_INTERVAL)]));
    if (answer && !answer.error) return undefined;
    // No answer is no refusal: then the robot's state tells, over the next link if need be.
    const isRefused = answer?.error instanceof TaskRefusal;
    if (!isRefused && goesOn((await step(nextState(step))).state)) return undefined;
    // Once somebody else has taken the robot, none will come.
    if (answer || listening.aborted) return answer ?? {};
  }
}
