import { useState } from "react";

import type { Step } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useFlows } from "@/core/useFlows";
import { robotApi } from "@/robot-link";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";

import { TIMEOUT_MS, requireSuccess, showError } from "../answers";

/**
 * Asks before it deletes a guide point or a route. The dialog stays open until the robot has deleted it. `reload` reads
 * the list again.
 */
export function useDeleteTask(mapId: string, content: string, reload: () => void) {
  const [name, setName] = useState<string>();
  /** The task that is being deleted, even if the dialog was closed meanwhile. */
  const [deleting, setDeleting] = useState<string>();
  const start = useFlows();
  const deleteTask = async (step: Step, task: string) => {
    setDeleting(task);
    step.atEnd(() => setDeleting((last) => (last === task ? undefined : last)));
    try {
      await step(requireSuccess(robotApi.requestDeleteTask(mapId, task, TIMEOUT_MS)));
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
