import { useIsFocused } from "expo-router";
import { useEffect, useRef, useState } from "react";

import { createFlow, type Step } from "@/core/flow";
import { useConfirm } from "@/core/overlays/useConfirm";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { TIMEOUT_MS, requireSuccess } from "../answers";
import { lockMap } from "../loadMap";
import type { RobotTask } from "./robotTask";
import { readTasks, useSaveCount } from "./useTasks";

type Saving<Values> = {
  mapId: string;
  /** The name of the task that is being edited. It can be replaced without a question. */
  own?: string;
  /** Builds the task from the map's current guide points and routes. If it returns nothing, nothing is saved. */
  build: (tasks: RobotTask[], values: Values) => { task_name: string; task_data: object } | undefined;
  /** `isThere` is false if the user has left the screen meanwhile. */
  onSaved: (isThere: boolean) => void;
  onFailed: (isThere: boolean) => void;
};

/**
 * Saves a guide point or a route. It is never saved into another map, and it replaces another task only if the user
 * agrees. Saving continues when the user leaves the screen.
 */
export function useSaveTask<Values>({ mapId, own, build, onSaved, onFailed }: Saving<Values>) {
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const [isSaving, setIsSaving] = useState(false);
  const [saving] = useState(() => createFlow(setIsSaving));
  /**
   * The names that were already sent. The robot may have saved them even if it has not answered, so the user is not
   * asked whether to overwrite them.
   */
  const [sent] = useState(() => new Set<string>());

  const isFocused = useIsFocused();
  const isThere = useRef(isFocused);
  useEffect(() => {
    isThere.current = isFocused;
    return () => void (isThere.current = false);
  }, [isFocused]);
  /** Call this before opening a dialog: if the user has left the screen, the dialog would never be answered. */
  function requireUser() {
    if (!isThere.current) throw new Error("The screen was left");
  }

  /** Resolves with whether the task was saved. */
  async function send(step: Step, values: Values, mayOverwrite = false): Promise<boolean> {
    const letGo = await step(lockMap(step, mapId));
    if (!letGo) return false;
    const tasks = await step(readTasks(step));
    const task = build(tasks, values);
    if (!task) {
      requireUser();
      return false;
    }
    const { task_name: name } = task;
    const isNew = name !== own && !sent.has(name);
    if (isNew && !mayOverwrite && tasks.some((other) => other.name === name)) {
      requireUser();
      letGo();
      const overwriting = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
      return !!(await step(confirm(overwriting))) && step(send(step, values, true));
    }
    sent.add(name);
    await step(requireSuccess(robotApi.requestSaveTask(task, TIMEOUT_MS)));
    return true;
  }
  const save = (values: Values) =>
    saving.run(async (step) => {
      let isSaved;
      try {
        isSaved = await step(send(step, values));
      } catch (error) {
        console.warn("[map] not saved", error);
        return onFailed(isThere.current);
      }
      if (!isSaved) return;
      useSaveCount.setState(({ count }) => ({ count: count + 1 }));
      onSaved(isThere.current);
    });
  return { save, isSaving, confirmDialog };
}
