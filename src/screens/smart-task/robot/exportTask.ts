import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import type { Draft } from "../draft/createDraft";
import { draftToGraph } from "../draft/draftToGraph";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import { syncWorkflowChoreographyActions } from "./syncWorkflowChoreographyActions";
import { smartTaskApi } from "./smartTaskApi";
import { showTaskError, TaskRefusal } from "./taskErrors";

/** Decodes a URL-encoded name. If the result could lead to another folder on the robot, the name stays as it is. */
export function taskNameOf(name: string) {
  try {
    const plain = decodeURIComponent(name || "mission");
    return /[/\\\p{Cc}]/u.test(plain) ? name : plain;
  } catch {
    return name;
  }
}

/** Saves the draft on the robot, and enables its trigger if `isActive`. Resolves to true if this has succeeded. */
export async function exportTask(isActive: boolean) {
  try {
    await save(useWorkflowStore.getState(), isActive);
  } catch (error) {
    showTaskError(error, "smartTask.messages.exportFailed");
    return false;
  }
  toastApi.success(i18n.t(`smartTask.messages.${isActive ? "exportedEnabled" : "exported"}`));
  return true;
}

async function save(draft: Draft, isActive: boolean) {
  const { workflow } = draft;
  if (!hasExecutableActions(workflow)) throw new TaskRefusal(i18n.t("smartTask.messages.addExecutableActionFirst"));
  const robot = smartTaskApi(robotApi);
  const oldName = workflow.id;
  const name = taskNameOf(workflow.name);
  const { tasks } = await robot.getSmartTaskState();
  if (name !== oldName && tasks.some((task) => task.name === name))
    throw new TaskRefusal(i18n.t("smartTask.messages.duplicateName"));
  await syncWorkflowChoreographyActions(workflow, new AbortController());
  const saved = await robot.saveSmartTask(name, draftToGraph(draft, isActive));
  // A renamed task replaces its old version.
  if (oldName && oldName !== saved)
    await robot
      .deleteSmartTask(oldName)
      .catch((error) => console.warn("[SmartTask] the old version was not deleted", error));
  await robot.setSmartTaskActive(saved, isActive);
}
