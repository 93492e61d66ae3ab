import { toastApi } from "@/core/overlays/toastApi";
import { createSerialQueue } from "@/platform/createSerialQueue";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import type { Draft } from "../draft/createDraft";
import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import type { WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { createSmartTasks, type SavedTask, showError } from "./smartTasks";
import { useExports } from "./useSavedTasks";
import { useTaskRun } from "./useTaskRun";

/** The exports that have not ended yet. Until then, the draft may be the only copy of its task. */
const running = new Map<WorkflowData, Promise<boolean>>();
export const exportOf = (workflow: WorkflowData) => running.get(workflow);
/** Each export checks whether its name is free, so the previous one must have ended. */
const inTurn = createSerialQueue();

/**
 * Saves the current draft on the robot, also if the user leaves the editor meanwhile. Resolves to whether the draft is
 * closed now. `isActive` enables the trigger at once.
 */
export async function exportTask(isActive: boolean) {
  const draft = useWorkflowStore.getState();
  const { workflow } = draft;
  if (!hasExecutableActions(workflow)) toastApi.error(i18n.t("smartTask.messages.addExecutableActionFirst"));
  else if (!running.has(workflow)) {
    const ended = inTurn(() => perform(draft, isActive)).finally(() => running.delete(workflow));
    running.set(workflow, ended);
    return ended;
  }
  return false;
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
    if (!(await save(draft, isActive))) {
      toastApi.error(i18n.t("smartTask.messages.duplicateName"));
      return false;
    }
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

/** Resolves to false if the robot has another task of this name, or one that somebody else has changed meanwhile. */
async function save(draft: Draft, isActive: boolean) {
  const { workflow, copies } = draft;
  const isOurs = ({ name, modified }: SavedTask) => copies.has(name) && (copies.get(name) ?? modified) === modified;
  const robot = createSmartTasks(robotApi);
  await syncWorkflowChoreographyActions(workflow, new AbortController());

  const oldName = workflow.id;
  const name = workflow.name === oldName ? oldName : taskNameOf(workflow.name);
  const { tasks: before } = await robot.getSmartTaskState();
  if (before.some((task) => task.name === name && !isOurs(task))) return false;
  copies.set(name, undefined);
  const saved = await robot.saveSmartTask(name, draftToGraph(draft, isActive));
  const { tasks } = await robot.getSmartTaskState();
  copies.set(saved, tasks.find((task) => task.name === saved)?.modified);

  // If the old version of a renamed task can't be deleted, it must at least not start by itself any more.
  if (oldName !== saved && tasks.some((task) => task.name === oldName && isOurs(task)))
    await robot.deleteSmartTask(oldName).catch(() => robot.setSmartTaskActive(oldName, false));
  await robot.setSmartTaskActive(saved, isActive);
  return true;
}
