import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useRobotTask } from "@/robot-controls/run/robotTask";
import { useStops } from "@/robot-controls/stop/stopRobot";
import { robotApi, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { graphToWorkflowData } from "../model/graph";
import { MotionsMissingError, syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { createSmartTasks, isRefusal, reasonOf } from "./smartTasks";

type TaskRun = {
  name: string;
  /** Nothing moves before the robot has taken the task. */
  isPreparing: boolean;
  /** The action that the robot is at. */
  node?: string;
};

/** The task that the app has the robot go through. */
export const useTaskRun = create<{ run?: TaskRun }>(() => ({}));
const change = (run: Partial<TaskRun>) => useTaskRun.setState(({ run: last }) => ({ run: { ...last!, ...run } }));

const POLL_INTERVAL = 500;
/** A poll that gets no answer makes room for the next one. */
const POLL_PATIENCE = 2_000;
const goesOn = (state: string) => state === "running" || state === "stopping";

const flow = createFlow();

/** Has the robot go through one of its tasks, and follows it to its end. */
export const runTask = (name: string) => flow.run(perform, name);

/** Ends the attempt to run a task; a run that has begun goes on. */
export function giveUpRun() {
  if (useTaskRun.getState().run?.isPreparing) flow.stop();
}

async function perform(step: Step, name: string) {
  const tasks = createSmartTasks(robotApi.until(step));
  useTaskRun.setState({ run: { name, isPreparing: true } });
  step.atEnd(() => useTaskRun.setState({ run: undefined }));
  step.atEnd(onStopped(giveUpRun));
  /** The request is out, and nobody knows what has become of it. */
  let mayStillBegin = false;
  try {
    const workflow = graphToWorkflowData(await step(tasks.loadSmartTaskGraph(name)), name);
    await step(syncWorkflowChoreographyActions(workflow, step));
    if (useRobotStore.getState().robot.robotStatus !== "Walk") {
      toastApi.info(i18n.t("console.task.switchingToWalk"));
      await step(robotApi.until(step).requestSetWalkMode());
    }
    useRobotTask.setState({ isGoingOn: true });
    step.atEnd((ending) => {
      if (ending !== "done" || mayStillBegin) robotApi.requestWorkflowStop().catch(() => {});
      useRobotTask.setState({ isGoingOn: false });
    });
    mayStillBegin = true;
    await step(begin(step, () => tasks.runSmartTask(name)));
    mayStillBegin = false;
  } catch (error) {
    if (isRefusal(error)) mayStillBegin = false;
    console.warn("[SmartTask] run failed", error);
    const own = error instanceof MotionsMissingError ? "videoImitationSyncFailed" : "triggerFailed";
    return void toastApi.error(reasonOf(error) || i18n.t(`console.task.${own}`));
  }
  change({ isPreparing: false });
  toastApi.success(i18n.t("console.task.triggered"));
  await step(follow(step));
}

/** No answer is no refusal: then the robot's state tells, over the next link if need be. */
async function begin(step: Step, request: () => Promise<unknown>) {
  try {
    await step(request());
  } catch (error) {
    if (isRefusal(error)) throw error;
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

const endings: Record<string, ["success" | "error" | "info", TextKey]> = {
  success: ["success", "console.task.runComplete"],
  failed: ["error", "console.task.runFailed"],
  stopped: ["info", "console.task.stopped"],
};

async function follow(step: Step) {
  let wasGone = false;
  step.atEnd(useRobotStore.subscribe(({ robot }) => void (wasGone ||= !robot.isConnected)));
  for (;;) {
    await step(pause(POLL_INTERVAL));
    const { state, currentNode } = await step(nextState(step));
    change({ node: currentNode });
    if (goesOn(state)) continue;
    // Without a state after a lost link, the robot was restarted: there is no run any more.
    if (!state && !wasGone) continue;
    const [kind, text] = (Object.hasOwn(endings, state) && endings[state]) || [];
    if (kind && text) toastApi[kind](i18n.t(text));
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
