import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import type { Draft } from "../draft/createDraft";
import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { createSmartTasks, showError, TaskRefusal } from "./smartTasks";
import { useExports } from "./useSavedTasks";

let isExporting = false;

/**
 * Saves the current draft on the robot, even if the user leaves the editor. Resolves to whether the draft is closed
 * now. `isActive` enables the trigger at once.
 */
export async function exportTask(isActive: boolean) {
  // An export can take some time, and the user may press the button again.
  if (isExporting) return false;
  isExporting = true;
  const draft = useWorkflowStore.getState();
  try {
    await save(draft, isActive);
  } catch (error) {
    showError(error, "smartTask.messages.exportFailed");
    return false;
  } finally {
    isExporting = false;
  }
  toastApi.success(i18n.t(`smartTask.messages.${isActive ? "exportedEnabled" : "exported"}`));
  useExports.setState(({ count }) => ({ count: count + 1 }));
  const { workflow, discard } = useWorkflowStore.getState();
  // What the user has changed during the export stays in the draft.
  if (workflow !== draft.workflow) return false;
  discard();
  return true;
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

async function save(draft: Draft, isActive: boolean) {
  const { workflow } = draft;
  if (!hasExecutableActions(workflow)) throw new TaskRefusal(i18n.t("smartTask.messages.addExecutableActionFirst"));
  const robot = createSmartTasks(robotApi);
  const oldName = workflow.id;
  const name = workflow.name === oldName ? oldName : taskNameOf(workflow.name);
  const { tasks } = await robot.getSmartTaskState();
  if (name !== oldName && tasks.some((task) => task.name === name))
    throw new TaskRefusal(i18n.t("smartTask.messages.duplicateName"));
  await syncWorkflowChoreographyActions(workflow, new AbortController());
  const saved = await robot.saveSmartTask(name, draftToGraph(draft, isActive));
  if (oldName && oldName !== saved)
    await robot
      .deleteSmartTask(oldName)
      // The old version must at least not start by itself any more.
      .catch(() => robot.setSmartTaskActive(oldName, false))
      .catch((error) => console.warn("[SmartTask] the old version was not deleted", error));
  await robot.setSmartTaskActive(saved, isActive);
}
