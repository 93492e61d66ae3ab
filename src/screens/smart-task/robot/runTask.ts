import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { createFlow, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { robotApi, robotNow } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { i18n } from "@/texts";

import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import { graphToWorkflowData } from "../model/graph";
import type { WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { createWish, follow, forgetLast, goesOn, nextState, type Words } from "./followRun";
import { createSmartTasks, runSmartTask, runSmartTaskDraft, TaskRefusal, tellFailure } from "./smartTasks";
import { useTaskRun } from "./useTaskRun";

type SmartTasks = ReturnType<typeof createSmartTasks>;

const flow = createFlow();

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
  /** Resolves to the task that the robot will run. */
  prepare(tasks: SmartTasks, step: Step): Promise<WorkflowData>;
  begin(robot: Moves): Promise<unknown>;
};

/** Runs a task that is saved on the robot, and follows it to its end. */
export const runTask = (name: string) =>
  flow.run(perform, {
    name,
    words: inConsole,
    prepare: async (tasks) => graphToWorkflowData(await tasks.loadSmartTaskGraph(name), name),
    begin: (robot) => runSmartTask(robot, name),
  });

/** Runs the current draft on the robot without saving it. */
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

/** Follows the task that the robot is already running, unless the app does so. */
export function followTask(name?: string) {
  if (useTaskRun.getState().run) return;
  flow.run(async (step) => {
    useTaskRun.setState({ run: { name, isPreparing: false } });
    step.atEnd(() => useTaskRun.setState({ run: undefined }));
    const isAtIt = goesOn((await step(nextState(step))).state);
    if (isAtIt) await step(follow(step, { words: inEditor, ...createWish() }));
  });
}

async function perform(step: Step, { name, words, prepare, begin }: Task) {
  const tasks = createSmartTasks(robotApi.until(step));
  useTaskRun.setState({ run: { name, isPreparing: true } });
  step.atEnd(() => useTaskRun.setState({ run: undefined }));
  const { job, isWanted } = createWish();
  const { robot } = await step(takeRobot(step, job));
  try {
    const workflow = await step(prepare(tasks, step));
    // The robot already has the files of a saved task. Without internet, it uses them as they are.
    if (!name || (await step(readIsOnline()))) await step(syncWorkflowChoreographyActions(workflow, step));
    if (robotNow().robotStatus !== "Walk") {
      toastApi.info(i18n.t(words.toWalk));
      await step(robot.requestSetWalkMode());
    }
  } catch (error) {
    return tellFailure(error, words.refused);
  }
  const { state: last } = await step(nextState(step));
  // Stops watching for the previous task: otherwise the new one would be ended in its place.
  forgetLast();
  await step(follow(step, { words, beginning: begin(robot), last, isWanted }));
}
