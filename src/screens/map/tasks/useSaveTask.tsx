import { useState } from "react";

import { useFlow } from "@/core/flow";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useQuestion } from "@/core/overlays/useQuestion";
import { robotApi } from "@/robot-link";
import { i18n, useTranslation } from "@/texts";

import { PATIENCE_MS, succeed } from "../answers";
import { outdateRoute } from "./loadRoute";
import type { RobotTask } from "./robotTask";
import { readTasks } from "./useTasks";

type Saving<Values> = {
  mapId: string;
  /** What is edited, if it is there already. */
  own?: Pick<RobotTask, "name" | "kind">;
  /** Of the map's guide points and routes as they are by now; without a task, nothing is saved. */
  build: (tasks: RobotTask[], values: Values) => { task_name: string; task_data: object } | undefined;
  onSaved: () => void;
  onFailed?: () => void;
};

/** Saves a guide point or a route: never into another map, and over another one only if the user wants that. */
export function useSaveTask<Values>({ mapId, own, build, onSaved, onFailed }: Saving<Values>) {
  const { t } = useTranslation();
  const { ask, question } = useQuestion();
  /** The robot may have them by now: a second press, or one after a silence, asks about none of them. */
  const [sent] = useState(() => new Set<string>());
  const { run, isRunning } = useFlow(async (step, values: Values) => {
    try {
      const robot = robotApi.until(step);
      const { loaded_map_name } = await step(succeed(robot.requestSystemStatus(PATIENCE_MS)));
      if (loaded_map_name !== mapId) return showTip(i18n.t("map.routeRun.messages.mapTaskChanged"));
      const tasks = await step(readTasks(step));
      const task = build(tasks, values);
      if (!task) return;
      const isOwn = ({ name, kind }: RobotTask) => sent.has(name) || (name === own?.name && kind === own.kind);
      const isTaken = tasks.some((other) => other.name === task.task_name && !isOwn(other));
      const overwriting = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
      if (isTaken && !(await step(ask(overwriting)))) return;
      sent.add(task.task_name);
      outdateRoute(task.task_name);
      await step(succeed(robot.requestSaveTask(task, PATIENCE_MS)));
    } catch (error) {
      console.warn("[map] not saved", error);
      return onFailed?.();
    }
    onSaved();
  });
  return { save: run, isSaving: isRunning, question };
}
