import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { createFlow, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { type Mission, cancelMission } from "@/robot-controls/activity/missions";
import { endPreparingJob, takeRobot } from "@/robot-controls/activity/takeRobot";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { robotApi, robotNow } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n, type TextKey } from "@/texts";

import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import { graphToWorkflowData } from "../model/graph";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { smartTaskApi, runSmartTask, runSmartTaskDraft } from "./smartTaskApi";
import { TaskRefusal, showTaskError } from "./taskErrors";
import { trackOtherTask, trackTask, waitForRunningTask } from "./taskMission";
import { changeRun, type TaskOutcome, useTaskRun } from "./useTaskRun";

type SmartTasks = ReturnType<typeof smartTaskApi>;

const flow = createFlow();

const toasts = { success: "success", failed: "error", stopped: "info" } as const;
/** The texts of the toasts about a run. */
type Words = Record<"toWalk" | "begun" | "refused" | TaskOutcome, TextKey> & {
  /** True if the toast "stopped" also appears after an emergency stop, although the stop has a message of its own. */
  tellsOfStops?: boolean;
};
const inEditor: Words = {
  toWalk: "smartTask.messages.switchingWalkMode",
  begun: "smartTask.messages.triggered",
  success: "smartTask.messages.runCompleted",
  failed: "smartTask.messages.runFailed",
  stopped: "smartTask.messages.stopped",
  refused: "common.runner.runFailedRetry",
};
const inConsole: Words = {
  ...inEditor,
  toWalk: "smartTask.inConsole.switchingToWalk",
  failed: "smartTask.inConsole.runFailed",
  refused: "smartTask.inConsole.triggerFailed",
  tellsOfStops: true,
};

type Task = {
  name?: string;
  words: Words;
  /** Copies missing files to the robot. Resolves to the command that starts the task. */
  prepare(tasks: SmartTasks, step: Step): Promise<(robot: Moves) => Promise<unknown>>;
};

/** Runs a task that is saved on the robot, and follows it to its end. */
export const runTask = (name: string) =>
  flow.run(perform, {
    name,
    words: inConsole,
    async prepare(tasks, step) {
      const workflow = graphToWorkflowData(await step(tasks.loadSmartTaskGraph(name)), name);
      // The robot already has the files of a saved task. Without internet, it uses them as they are.
      if (await step(readIsOnline())) await step(syncWorkflowChoreographyActions(workflow, step));
      return (robot) => runSmartTask(robot, name);
    },
  });

/** Runs the current draft on the robot without saving it. */
export function tryDraft() {
  const draft = useWorkflowStore.getState();
  if (!hasExecutableActions(draft.workflow))
    return toastApi.error(i18n.t("smartTask.messages.addExecutableActionFirst"));
  const graph = draftToGraph(draft);
  flow.run(perform, {
    words: inEditor,
    async prepare(tasks, step) {
      toastApi.show(i18n.t("smartTask.messages.validating"));
      const { ok, errors } = await step(tasks.validateSmartTask(graph));
      if (!ok) throw new TaskRefusal(errors[0] || i18n.t("smartTask.messages.validationFailed"));
      await step(syncWorkflowChoreographyActions(draft.workflow, step));
      return (robot) => runSmartTaskDraft(robot, graph);
    },
  });
}

/** Follows the task that the robot is already running. */
export const followTask = (name?: string) =>
  flow.run(async (step) => {
    useTaskRun.setState({ run: { name, isPreparing: false } });
    step.atEnd(() => useTaskRun.setState({ run: undefined }));
    const task = await step(waitForRunningTask(step));
    if (task?.stage === "running") await step(tellEnd(step, task, inEditor));
  });

/** Call this when the user leaves a run. If the robot has begun, it continues, but the screens no longer show the run. */
export function leaveRun() {
  endPreparingJob();
  useTaskRun.setState({ run: undefined });
}

/** Gets the robot ready, starts the task, and follows it to its end. */
async function perform(step: Step, { name, words, prepare }: Task) {
  useTaskRun.setState({ run: { name, isPreparing: true } });
  step.atEnd(() => useTaskRun.setState({ run: undefined }));
  const { robot } = await step(takeRobot(step, { outlivesHold: true }));
  let begin;
  try {
    begin = await step(prepare(smartTaskApi(robotApi.boundTo(step)), step));
    if (robotNow().robotStatus !== "Walk") {
      toastApi.info(i18n.t(words.toWalk));
      await step(robot.requestSetWalkMode());
    }
  } catch (error) {
    return showTaskError(error, words.refused);
  }
  const answer = begin(robot);
  const task = trackTask(answer);
  let isConfirmed = false;
  // If the user leaves before the robot has confirmed the task, or if its answer is lost, the task is cancelled.
  step.atEnd(() => isConfirmed || cancelMission(task, "left"));
  try {
    await step(answer);
  } catch (error) {
    if (error instanceof TaskRefusal) trackOtherTask();
    return showTaskError(error, words.refused);
  }
  isConfirmed = true;
  changeRun({ isPreparing: false });
  toastApi.success(i18n.t(words.begun));
  await step(tellEnd(step, task, words));
}

/**
 * Waits for the end of the task, and tells the user the outcome. A task that was cancelled before its start has no
 * outcome.
 */
async function tellEnd(step: Step, task: Mission, words: Words) {
  const outcomeNow = () => useTaskRun.getState().run?.outcome;
  const isCancelled = () => task.stage === "pending" && !!task.cancelReason;
  await step(until(useActivity, () => task.stage === "over" || isCancelled() || !!outcomeNow()));
  const outcome = outcomeNow();
  if (outcome && (words.tellsOfStops || task.cancelReason !== "stop"))
    toastApi[toasts[outcome]](i18n.t(words[outcome]));
}
