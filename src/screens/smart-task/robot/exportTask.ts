import { toastApi } from "@/core/overlays/toastApi";
import { createSerialQueue } from "@/platform/createSerialQueue";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import type { Draft } from "../draft/createDraft";
import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import type { WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { createSmartTasks, type SavedTask, showError, TaskRefusal } from "./smartTasks";
import { useExports } from "./useSavedTasks";
import { useTaskRun } from "./useTaskRun";

/** The exports that have not ended yet. Until then, the draft may be the only copy of its task. */
const running = new Map<WorkflowData, Promise<boolean>>();
export const exportOf = (workflow: WorkflowData) => running.get(workflow);
/** Each export checks whether its name is free, so the previous one must have ended. */
const inTurn = createSerialQueue();

/**
 * Saves the current draft on the robot, even if the user leaves the editor. Resolves to whether the draft is closed
 * now. `isActive` enables the trigger at once.
 */
export function exportTask(isActive: boolean) {
  const draft = useWorkflowStore.getState();
  const { workflow } = draft;
  const ended = exportOf(workflow) ?? inTurn(() => perform(draft, isActive)).finally(() => running.delete(workflow));
  running.set(workflow, ended);
  return ended;
}

/** Decodes a URL-encoded name. If the result could lead to another folder on the robot, the name stays as it is. */
export function taskNameOf(name: string) {
  try {
    const plain = decodeURIComponent(name || "mission");
    return /[/\\\p{Cc}]/u.test(plain) ? name : plain;
  } catch {
    return name;
  }
}

async function perform(draft: Draft, isActive: boolean) {
  const { workflow } = draft;
  try {
    await save(draft, isActive);
  } catch (error) {
    showError(error, "smartTask.messages.exportFailed");
    return false;
  }
  toastApi.success(i18n.t(`smartTask.messages.${isActive ? "exportedEnabled" : "exported"}`));
  useExports.setState(({ count }) => ({ count: count + 1 }));
  const { workflow: current, finish } = useWorkflowStore.getState();
  const isBeingTried = current === workflow && !!useTaskRun.getState().run;
  return !isBeingTried && finish(workflow);
}

async function save(draft: Draft, isActive: boolean) {
  const { workflow, copies } = draft;
  if (!hasExecutableActions(workflow)) throw new TaskRefusal(i18n.t("smartTask.messages.addExecutableActionFirst"));
  const robot = createSmartTasks(robotApi);
  /** Whether the draft may replace this task, and no other tablet has changed it. */
  const isOurs = ({ name, modified }: SavedTask) => copies.has(name) && (copies.get(name) ?? modified) === modified;
  await syncWorkflowChoreographyActions(workflow, new AbortController());
  const graph = draftToGraph(draft, isActive);

  const oldName = workflow.id;
  const name = workflow.name === oldName ? oldName : taskNameOf(workflow.name);
  const { tasks: before } = await robot.getSmartTaskState();
  if (before.some((task) => task.name === name && !isOurs(task)))
    throw new TaskRefusal(i18n.t("smartTask.messages.duplicateName"));
  const saved = await robot.saveSmartTask(name, graph).catch((error) => {
    // If only the answer was lost, the robot may have saved the task.
    if (!(error instanceof TaskRefusal)) copies.set(name, undefined);
    throw error;
  });
  const { tasks } = await robot.getSmartTaskState();
  copies.set(saved, tasks.find((task) => task.name === saved)?.modified);

  // If the old version of a renamed task can't be deleted, it must at least not start by itself any more.
  if (oldName !== saved && tasks.some((task) => task.name === oldName && isOurs(task)))
    await robot.deleteSmartTask(oldName).catch(() => robot.setSmartTaskActive(oldName, false));
  await robot.setSmartTaskActive(saved, isActive);
}
