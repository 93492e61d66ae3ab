import { useState } from "react";

import type { Step } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useFlows } from "@/core/useFlows";
import { robotApi } from "@/robot-link";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { i18n } from "@/texts";

import { TIMEOUT_MS, requireSuccess, showError } from "../answers";
import type { RobotTask } from "./robotTask";
import { readTasksOf } from "./useTasks";

/**
 * Asks before it deletes a guide point or a route, one of `tasks`. The dialog stays open until the robot has deleted it.
 * What another tablet has changed since the list was read is not deleted. `reload` reads the list again.
 */
export function useDeleteTask(mapId: string, content: string, tasks: RobotTask[], reload: () => void) {
  const [name, setName] = useState<string>();
  /** The task that is being deleted, even if the dialog was closed meanwhile. */
  const [deleting, setDeleting] = useState<string>();
  const start = useFlows();
  const deleteTask = async (step: Step, task: string) => {
    setDeleting(task);
    step.atEnd(() => setDeleting((last) => (last === task ? undefined : last)));
    try {
      const fresh = await step(readTasksOf(step, mapId));
      if (!fresh) return setName(undefined);
      const find = (list: RobotTask[]) => list.find((each) => each.name === task);
      const now = find(fresh);
      if (now && JSON.stringify(now) !== JSON.stringify(find(tasks))) showTip(i18n.t("common.changedMeanwhile"));
      else if (now) await step(requireSuccess(robotApi.requestDeleteTask(mapId, task, TIMEOUT_MS)));
    } catch (error) {
      if (error instanceof ResponseTimeoutError) showError(error);
      return;
    }
    setName((asked) => (asked === task ? undefined : asked));
    reload();
  };
  const confirmDialog = (
    <ConfirmDialog
      isOpen={name !== undefined}
      content={content}
      confirmLoading={name !== undefined && name === deleting}
      onCancel={() => setName(undefined)}
      onConfirm={() => name !== undefined && void start((step) => deleteTask(step, name))}
    />
  );
  return { askToDelete: setName, confirmDialog };
}
