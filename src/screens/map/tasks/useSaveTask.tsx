import { useIsFocused } from "expo-router";
import { useEffect, useRef, useState } from "react";

import { createFlow, type Step } from "@/core/flow";
import { useQuestion } from "@/core/overlays/useQuestion";
import { robotApi } from "@/robot-link";
import { useTranslation } from "@/texts";

import { PATIENCE_MS, succeed } from "../answers";
import { holdMap, isStillLoaded } from "../loadMap";
import { outdateRoute } from "./loadRoute";
import type { RobotTask } from "./robotTask";
import { readTasks, useSaves } from "./useTasks";

type Saving<Values> = {
  mapId: string;
  /** What is edited, as it was when it was opened: somebody else may have changed it since. */
  own?: RobotTask;
  /** Of the map's guide points and routes as they are by now; without a task, nothing is saved. */
  build: (tasks: RobotTask[], values: Values) => { task_name: string; task_data: object } | undefined;
  /** The screen may have been left by then. */
  onSaved: (isThere: boolean) => void;
  onFailed: (isThere: boolean) => void;
};

/**
 * Saves a guide point or a route: never into another map, and over another one only if the user wants that. What was
 * submitted is saved wherever the user goes.
 */
export function useSaveTask<Values>({ mapId, own, build, onSaved, onFailed }: Saving<Values>) {
  const { t } = useTranslation();
  const { ask, question } = useQuestion();
  const [isSaving, setIsSaving] = useState(false);
  const [saving] = useState(() => createFlow(setIsSaving));
  /** The robot may have them by now: a second press, or one after a silence, asks about none of them. */
  const [sent] = useState(() => new Set<string>());

  const isFocused = useIsFocused();
  const isThere = useRef(isFocused);
  useEffect(() => {
    isThere.current = isFocused;
    return () => void (isThere.current = false);
  }, [isFocused]);
  /** For what only the user can say. */
  function needUser() {
    if (!isThere.current) throw new Error("The screen was left");
  }

  /** Tells whether it was saved. */
  async function send(step: Step, values: Values, mayOverwrite = false): Promise<boolean> {
    const letGo = await step(holdMap(step));
    if (!(await step(isStillLoaded(step, mapId)))) return false;
    const tasks = await step(readTasks(step));
    const task = build(tasks, values);
    if (!task) {
      needUser();
      return false;
    }
    const isOwn = (other: RobotTask) => sent.has(other.name) || JSON.stringify(other) === JSON.stringify(own);
    if (!mayOverwrite && tasks.some((other) => other.name === task.task_name && !isOwn(other))) {
      needUser();
      letGo();
      const overwriting = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
      return !!(await step(ask(overwriting))) && step(send(step, values, true));
    }
    sent.add(task.task_name);
    outdateRoute(task.task_name);
    await step(succeed(robotApi.requestSaveTask(task, PATIENCE_MS)));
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
      useSaves.setState(({ count }) => ({ count: count + 1 }));
      onSaved(isThere.current);
    });
  return { save, isSaving, question };
}
