import { router } from "expo-router";

import { createFlow, type Step } from "@/core/flow";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { draftToGraph } from "../draft/draftToGraph";
import { type Draft, useWorkflowStore } from "../draft/useWorkflowStore";
import { hasExecutableActions } from "../model/actions";
import type { WorkflowData } from "../model/workflow";
import { syncWorkflowChoreographyActions } from "./copyBorrowedMotions";
import { useExports } from "./useSavedTasks";
import { useTaskRun } from "./useTaskRun";
import { createSmartTasks, type SavedTask, showError } from "./smartTasks";

type Export = {
  /** Enables the trigger at once. */
  isActive: boolean;
  /** The task on the robot that the draft was opened from. */
  replaced?: string;
  /** The names under which the robot may already have saved this draft. The next export may overwrite them. */
  sent: Set<string>;
  isInFront: () => boolean;
};

/** The drafts that are being exported. */
const exporting = new Set<WorkflowData>();
/** Until the export has ended, the draft may be the only copy of the task. */
export const isBeingExported = (workflow: WorkflowData) => exporting.has(workflow);
let last: Promise<unknown> = Promise.resolve();
export const untilExported = () => last;

/**
 * Saves the current draft on the robot. The export continues after the user has left the editor. Exports run one after
 * another, since each of them first checks whether its name is free.
 */
export function exportTask(asked: Export) {
  const draft = useWorkflowStore.getState();
  const { workflow } = draft;
  if (!hasExecutableActions(workflow)) return toastApi.error(i18n.t("smartTask.messages.addExecutableActionFirst"));
  if (exporting.has(workflow)) return;
  exporting.add(workflow);
  const before = last;
  last = new Promise<void>((resolve) =>
    createFlow().run(async (step) => {
      step.atEnd(() => resolve());
      step.atEnd(() => exporting.delete(workflow));
      await step(before);
      await step(perform(step, draft, asked));
    }),
  );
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

async function perform(step: Step, draft: Draft, { isActive, replaced, sent, isInFront }: Export) {
  const tasks = createSmartTasks(robotApi.boundTo(step));
  const { workflow } = draft;
  const name = workflow.name === replaced ? replaced : taskNameOf(workflow.name);
  /** A task that somebody else has changed since it was opened here must not be overwritten. */
  const isOurs = (task: SavedTask) =>
    sent.has(task.name) || (task.name === replaced && task.modified === workflow.modified);
  try {
    const { tasks: kept } = await step(tasks.getSmartTaskState());
    if (kept.some((task) => task.name === name && !isOurs(task)))
      return void toastApi.error(i18n.t("smartTask.messages.duplicateName"));
    await step(syncWorkflowChoreographyActions(workflow, step));
    sent.add(name);
    const saved = await step(tasks.saveSmartTask(name, draftToGraph(draft, isActive)));
    const isLeft = replaced !== saved && kept.some((task) => task.name === replaced && isOurs(task));
    if (replaced && isLeft) await step(tasks.deleteSmartTask(replaced).catch(warn));
    await step(tasks.setSmartTaskActive(saved, isActive));
  } catch (error) {
    return showError(error, "smartTask.messages.exportFailed");
  }
  toastApi.success(i18n.t(`smartTask.messages.${isActive ? "exportedEnabled" : "exported"}`));
  useExports.setState(({ count }) => ({ count: count + 1 }));
  useWorkflowStore.setState(({ aside }) => ({ aside: aside.filter((other) => other.workflow !== workflow) }));
  // If the user has changed the draft meanwhile, or is trying it, it stays open.
  if (useWorkflowStore.getState().workflow !== workflow || useTaskRun.getState().run) return;
  sent.clear();
  useWorkflowStore.getState().reset();
  if (isInFront()) router.dismissTo(linkTo("/(creation)", { tab: "smart" }));
}

const warn = (error: unknown) => console.warn("[SmartTask] the task under its old name was not deleted", error);
