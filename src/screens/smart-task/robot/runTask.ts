import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { dropTask, useRobotTask } from "@/robot-controls/run/robotTask";
import { useStops } from "@/robot-controls/stop/stopRobot";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { robotApi, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowData } from "../model/graph";
import { hasExecutableActions, type WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { createSmartTasks, TaskRefusal, tellFailure } from "./smartTasks";

type SmartTasks = ReturnType<typeof createSmartTasks>;

type TaskRun = {
  /** Of a task that the robot keeps; a draft is tried without one. */
  name?: string;
  /** The robot has not taken the task yet. */
  isPreparing: boolean;
  /** From the first command on that can set the robot moving: now there must be a stop. */
  mayMove: boolean;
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

const POLL_INTERVAL = 500;
/** A poll that gets no answer makes room for the next one. Shorter ones would not tell that the robot is gone. */
const POLL_PATIENCE = 5_000;
const goesOn = (state: string) => state === "running" || state === "stopping";

const flow = createFlow();

/** What is said on the way. */
const inConsole = {
  toWalk: "console.task.switchingToWalk",
  begun: "console.task.triggered",
  success: "console.task.runComplete",
  failed: "console.task.runFailed",
  stopped: "console.task.stopped",
  refused: "console.task.triggerFailed",
} satisfies Record<string, TextKey>;
const inEditor: Record<keyof typeof inConsole, TextKey> = {
  toWalk: "smartTask.messages.switchingWalkMode",
  begun: "smartTask.messages.triggered",
  success: "smartTask.messages.runCompleted",
  failed: "smartTask.messages.runFailed",
  stopped: "smartTask.messages.stopped",
  refused: "smartTask.messages.runFailedRetry",
};

type Task = {
  name?: string;
  words: typeof inEditor;
  /** What the robot will go through. */
  prepare(tasks: SmartTasks, step: Step): Promise<WorkflowData>;
  begin(tasks: SmartTasks): Promise<unknown>;
};

/** Has the robot go through one of its tasks, and follows it to its end. */
export const runTask = (name: string) =>
  flow.run(perform, {
    name,
    words: inConsole,
    prepare: async (tasks) => graphToWorkflowData(await tasks.loadSmartTaskGraph(name), name),
    begin: (tasks) => tasks.runSmartTask(name),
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
    begin: (tasks) => tasks.runSmartTaskDraft(graph),
  });
}

/** Follows what the robot goes through already, unless the app does so. */
export function followTask(name?: string) {
  if (useTaskRun.getState().run) return;
  flow.run(async (step) => {
    useTaskRun.setState({ run: { name, isPreparing: false, mayMove: true } });
    step.atEnd(() => useTaskRun.setState({ run: undefined }));
    step.atEnd(needStop());
    keepDropped(step, () => false);
    if (goesOn((await step(nextState(step))).state)) await step(follow(step, inEditor));
  });
}

/** Ends the attempt to run a task; a run that has begun goes on. */
export function giveUpRun() {
  if (useTaskRun.getState().run?.isPreparing) flow.stop();
}

async function perform(step: Step, { name, words, prepare, begin }: Task) {
  const tasks = createSmartTasks(robotApi.until(step));
  useTaskRun.setState({ run: { name, isPreparing: true, mayMove: false } });
  step.atEnd(() => useTaskRun.setState({ run: undefined }));
  step.atEnd(onStopped(giveUpRun));
  /** The request is out, and nobody knows what has become of it. */
  let mayStillBegin = false;
  try {
    await step(syncWorkflowChoreographyActions(await step(prepare(tasks, step)), step));
    change({ mayMove: true });
    step.atEnd(needStop());
    if (useRobotStore.getState().robot.robotStatus !== "Walk") {
      toastApi.info(i18n.t(words.toWalk));
      await step(robotApi.until(step).requestSetWalkMode());
    }
    keepDropped(step, () => mayStillBegin);
    mayStillBegin = true;
    await step(untilBegun(step, () => begin(tasks)));
    mayStillBegin = false;
  } catch (error) {
    if (error instanceof TaskRefusal) mayStillBegin = false;
    return tellFailure(error, words.refused);
  }
  change({ isPreparing: false });
  toastApi.success(i18n.t(words.begun));
  await step(follow(step, words));
}

/** From now on every stop drops the whole task, and so does whatever ends its run before the robot does. */
function keepDropped(step: Step, mayStillBegin: () => boolean) {
  useRobotTask.setState({ isGoingOn: true });
  step.atEnd((ending) => {
    if (ending !== "done" || mayStillBegin()) robotApi.requestWorkflowStop().catch(() => {});
    useRobotTask.setState({ isGoingOn: false });
  });
}

/** No answer is no refusal: then the robot's state tells, over the next link if need be. */
async function untilBegun(step: Step, request: () => Promise<unknown>) {
  try {
    await step(request());
  } catch (error) {
    if (error instanceof TaskRefusal) throw error;
    if (!goesOn((await step(nextState(step))).state)) throw error;
  }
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

async function follow(step: Step, words: Task["words"]) {
  let wasGone = false;
  step.atEnd(useRobotStore.subscribe(({ robot }) => void (wasGone ||= !robot.isConnected)));
  const { done } = useStops.getState();
  for (;;) {
    await step(pause(POLL_INTERVAL));
    const { state, currentNode } = await step(nextState(step));
    change({ node: currentNode });
    // A stopped robot that has not dropped its task would get up for the next step.
    if (state === "running" && useStops.getState().done > done) dropTask();
    if (goesOn(state)) continue;
    // Without a state after a lost link, the robot was restarted: there is no run any more.
    if (!state && !wasGone) continue;
    if (isEnding(state)) toastApi[endings[state]](i18n.t(words[state]));
    return;
  }
}

/** Tells of an emergency stop at once, and of a robot that has turned limp for any other reason. */
function onStopped(stopped: () => void) {
  const ends = [
    useStops.subscribe(({ unanswered }, before) => void (unanswered > before.unanswered && stopped())),
    useRobotStore.subscribe(
      ({ robot }, before) =>
        void (robot.robotStatus === "Damped" && before.robot.robotStatus !== "Damped" && stopped()),
    ),
  ];
  return () => ends.forEach((end) => end());
}
