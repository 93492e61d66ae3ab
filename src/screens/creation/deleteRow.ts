import { deleteManualTeach, getManualTeachList } from "@/content/cloud/contentApi";
import { type HubTeachingRow, rowsOf } from "@/content/cloud/rows";
import { ChangedMeanwhile, deleteWork } from "@/content/export/deleteWork";
import { ownerNow } from "@/content/ownerNow";
import type { Step } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { createSmartTasks } from "@/screens/smart-task/robot/smartTasks";

import { type Row, taskRow, teachingRows } from "./lists/rows";

/** Deletes a work or a task, unless it was changed since its list was loaded. */
export async function deleteRow(step: Step, row: Row) {
  const { kind, name, video } = row;
  const { robotType } = ownerNow();
  if (kind === "task") {
    const robot = createSmartTasks(robotApi.boundTo(step));
    const { tasks } = await step(robot.getSmartTaskState());
    if (isStillThere(row, tasks.map(taskRow))) await step(robot.deleteSmartTask(name));
  } else if (kind === "manual_teach") {
    const teachings = rowsOf<HubTeachingRow>(await step(getManualTeachList(robotType, { silent: true })));
    if (isStillThere(row, teachingRows(teachings))) await step(deleteManualTeach(name, robotType));
  } else {
    // The robot keeps its copy of an imitation: smart tasks perform it by its name, also those of other users.
    await step(deleteWork({ name, robotType, modified: video?.modified }));
  }
}

/** False if another tablet has deleted the work or the task. */
function isStillThere(row: Row, rows: Row[]) {
  const now = rows.find(({ name }) => name === row.name);
  if (now && now.modified !== row.modified) throw new ChangedMeanwhile();
  return !!now;
}
