import { exportToTeachingLibrary } from "@/content/cloud/contentApi";
import { ownerNow } from "@/content/ownerNow";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import type { Step } from "@/core/flow";
import type { Confirm } from "@/core/overlays/useConfirm";

import { confirmations } from "./confirmations";

/**
 * Stores the robot's recording in the user's library. `duration` is in seconds. Resolves to false if the name is taken,
 * and the user keeps the old work.
 */
export async function exportRecording(step: Step, name: string, duration: number, confirm: Confirm) {
  const teaching = {
    robot_type: ownerNow().robotType,
    teaching_name: name,
    filePath: TEACH_TEMP_FILE,
    duration,
  };
  // The caller shows all errors.
  const quietly = { signal: step.signal, silent: true };
  try {
    await step(exportToTeachingLibrary(teaching, quietly));
  } catch (error) {
    if ((error as Error).message !== "file exists") throw error;
    if (!(await step(confirm(confirmations.overwrite())))) return false;
    await step(exportToTeachingLibrary({ ...teaching, overwrite: true }, quietly));
  }
  return true;
}
