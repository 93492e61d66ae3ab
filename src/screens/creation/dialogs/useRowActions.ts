import { useState } from "react";

import { deleteDanceLibrary, deleteManualTeach } from "@/content/cloud/contentApi";
import { robotFiles } from "@/content/robot-files/robotFiles";
import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useFlows } from "@/core/useFlows";
import { robotApi, useRobotStore } from "@/robot-link";
import { createSmartTasks, tellFailure } from "@/screens/smart-task/robot/smartTasks";
import { i18n } from "@/texts";

import type { Row } from "../lists/rows";
import type { Libraries } from "../lists/useLibraries";

/** Deletes works and tasks, and switches tasks on and off. Each tells how it went and ends once that is known. */
export function useRowActions({ works, tasks }: Libraries) {
  const begin = useFlows();
  const [deletingKeys, setDeletingKeys] = useState<string[]>([]);

  const deleteRow = (row: Row) =>
    begin(async (step) => {
      setDeletingKeys((keys) => [...keys, row.key]);
      step.atEnd(() => setDeletingKeys((keys) => keys.filter((key) => key !== row.key)));
      try {
        await step(erase(row, step));
      } catch (error) {
        return tellFailure(error, "creation.deleteFailed");
      }
      toastApi.success(i18n.t("creation.deleteSuccess"));
      if (row.kind === "task") tasks.drop(row.name);
      else works.drop(({ key }) => key === row.key);
      (row.kind === "task" ? tasks : works).reload();
    });

  const switchTask = ({ name, isOn }: Row) =>
    begin(async (step) => {
      try {
        await step(createSmartTasks(robotApi.until(step)).setSmartTaskActive(name, !isOn));
      } catch (error) {
        return tellFailure(error, isOn ? "creation.closeFailed" : "creation.openFailed");
      }
      toastApi.success(i18n.t(isOn ? "creation.taskClosed" : "creation.taskOpened"));
      tasks.reload();
    });

  return { deletingKeys, deleteRow, switchTask };
}

async function erase({ kind, name }: Row, step: Step) {
  const robotType = resolveRobotTypeFromAccid(useRobotStore.getState().robot.accid);
  if (kind === "task") return void (await step(createSmartTasks(robotApi.until(step)).deleteSmartTask(name)));
  if (kind === "manual_teach") return void (await step(deleteManualTeach(name, robotType)));
  await step(deleteDanceLibrary(name, robotType));
  // The robot may be out of reach: then it keeps a motion that nothing asks for any longer.
  const warn = (error: unknown) => console.warn("[creation] the robot keeps its copy", error);
  if (kind === "video_imitation") robotFiles.deleteLocalDanceLibrary(name, { silent: true }).catch(warn);
}
