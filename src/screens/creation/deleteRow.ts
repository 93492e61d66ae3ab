import { deleteDanceLibrary, deleteManualTeach } from "@/content/cloud/contentApi";
import { ownerNow } from "@/content/ownerNow";
import { robotFiles } from "@/content/robot-files/robotFiles";
import type { Step } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { forgetAskBeforeRun } from "@/screens/smart-task/robot/askBeforeRun";
import { smartTaskApi } from "@/screens/smart-task/robot/smartTaskApi";

import type { LibraryRow } from "./lists/rows";

/** Deletes a work from the cloud, or a task from the robot. */
export async function deleteRow(step: Step, { kind, name }: LibraryRow) {
  const { robotType } = ownerNow();
  if (kind === "task") {
    await step(smartTaskApi(robotApi.boundTo(step)).deleteSmartTask(name));
    return void forgetAskBeforeRun(name);
  }
  if (kind === "manual_teach") return void (await step(deleteManualTeach(name, robotType)));
  await step(deleteDanceLibrary(name, robotType));
  // The user does not wait until the robot's copy is deleted, since the robot may be out of reach.
  const warn = (error: unknown) => console.warn("[creation] the robot keeps its copy of the motion", error);
  if (kind === "video_imitation") robotFiles.deleteLocalDanceLibrary(name, { silent: true }).catch(warn);
}
