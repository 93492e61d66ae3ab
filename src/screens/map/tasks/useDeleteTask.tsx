import { useState } from "react";

import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { robotApi } from "@/robot-link";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "../answers";

/**
 * Asks before it deletes a guide point or a route. The dialog stays open until the robot has deleted it. `reload` reads
 * the list again.
 */
export function useDeleteTask(mapId: string, content: string, reload: () => void) {
  const [name, setName] = useState<string>();
  const deleting = useFlow(async (step, task: string) => {
    await step(requireMapSuccess(robotApi.requestDeleteTask(mapId, task, MAP_TIMEOUT_MS)));
    setName(undefined);
    reload();
  });
  const confirmDialog = (
    <ConfirmDialog
      isOpen={name !== undefined}
      content={content}
      confirmLoading={deleting.isRunning}
      onCancel={() => setName(undefined)}
      onConfirm={() => name !== undefined && deleting.run(name)}
    />
  );
  return { askToDelete: setName, confirmDialog };
}
