import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { useTranslation } from "@/texts";

import { robotIdAt } from "../fleet/useLanDeviceStore";
import { type SwarmTask, useSwarmTaskStore } from "../tasks/useSwarmTaskStore";
import { SyncError, syncSwarmChoreographyMaterial } from "./syncMaterial";

/** Copies the task's choreography to the selected robots. The copying stops when the user leaves the screen. */
export function useMaterialSync(task: SwarmTask | undefined, ips: string[]) {
  const { t } = useTranslation();
  const { run, stop, isRunning } = useFlow(async (step) => {
    if (!task) return toastApi.error(t("swarm.executeDevice.syncWorkNotFound"));
    if (ips.length === 0) return toastApi.error(t("swarm.executeDevice.selectAtLeastOneRobot"));
    step.atEnd(keepScreenOn());
    // The ids are read before the files are copied, because a new search would forget the robots.
    const syncedDevices = ips.map(robotIdAt);
    try {
      const { actionNames, musicNames, failed } = await step(syncSwarmChoreographyMaterial(step, task, ips));
      if (failed[0])
        return toastApi.error(t("swarm.executeDevice.syncPartialFailed", { deviceId: robotIdAt(failed[0]) }));
      useSwarmTaskStore.getState().updateTask(task.id, {
        workActionNames: actionNames,
        workMusicNames: musicNames,
        syncedDevices,
      });
      toastApi.success(t("swarm.executeDevice.syncSuccess"));
    } catch (error) {
      console.warn("[swarm] sync choreography material failed", error);
      toastApi.error(t(`swarm.executeDevice.${error instanceof SyncError ? error.reason : "syncFailed"}`));
    }
  });
  useOnLeave(stop);
  return { sync: () => run(), isSyncing: isRunning };
}
