import { isRecord, recordsOf, plainText, stringsIn } from "@/core/fromOutside";
import { isSuccess, type Reply, type robotApi } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";

import type { WorkflowGraph } from "../model/graph";
import { TaskRefusal, UnexplainedRefusal } from "./taskErrors";

/** A task that is saved on the robot. */
export type SavedTask = {
  name: string;
  /** Whether the task's trigger is enabled. */
  active: boolean;
  /** In milliseconds since 1970, or 0 if unknown. */
  modified: number;
};

async function requireTaskSuccess<Data>(reply: Promise<Reply<Data>>, unexplained: string) {
  const data: Record<string, unknown> = { ...(await reply).data };
  if (isSuccess(data)) return data;
  const reason = [data.message, data.error, data.result].map(plainText).find(Boolean);
  throw reason ? new TaskRefusal(reason) : new UnexplainedRefusal(unexplained);
}

type Commands = ReturnType<typeof robotApi.boundTo>;

/** The robot's workflow engine, which saves smart tasks and runs one at a time. */
export const smartTaskApi = (robot: Commands) => ({
  /** The state and the current node of the latest run, and all saved tasks. */
  async getSmartTaskState(timeoutMs?: number) {
    const { status, tasks } = await requireTaskSuccess(robot.requestWorkflowState(timeoutMs), "获取任务列表失败");
    const { state, current_node: node } = isRecord(status) ? status : {};
    return {
      state: plainText(state),
      currentNode: plainText(node) || undefined,
      tasks: recordsOf(tasks).map(({ name, active, modified }): SavedTask => ({
        name: plainText(name),
        active: !!active,
        modified: typeof modified === "number" ? modified * 1000 : 0,
      })),
    };
  },
  async loadSmartTaskGraph(name: string): Promise<unknown> {
    const { workflow } = await requireTaskSuccess(robot.requestWorkflowTaskLoad(name), "加载任务失败");
    if (!workflow) throw new UnexplainedRefusal("任务内容为空");
    return workflow;
  },
  /** Does not throw if the robot finds the task invalid. */
  async validateSmartTask(graph: WorkflowGraph) {
    const { data } = await robot.requestWorkflowValidate(graph);
    return { ok: isSuccess(data), errors: stringsIn(data.errors) };
  },
  /** Replaces a task that has the same name. Resolves to the name under which the robot has saved it. */
  async saveSmartTask(name: string, graph: WorkflowGraph) {
    const saved = await requireTaskSuccess(robot.requestWorkflowTaskSave(name, graph), "保存任务失败");
    return plainText(saved.name) || name;
  },
  stopSmartTask: (name: string) => requireTaskSuccess(robot.requestWorkflowTaskStop(name), "停止任务失败"),
  deleteSmartTask: (name: string) => requireTaskSuccess(robot.requestWorkflowTaskDelete(name), "删除任务失败"),
  async setSmartTaskActive(name: string, active: boolean) {
    const unexplained = active ? "开启任务失败" : "关闭任务失败";
    const changed = await requireTaskSuccess(robot.requestWorkflowTaskSetActive(name, active), unexplained);
    if (!!(changed.active ?? active) !== active) throw new UnexplainedRefusal(unexplained);
  },
});

export const runSmartTaskDraft = (robot: Moves, graph: WorkflowGraph) =>
  requireTaskSuccess(robot.requestWorkflowRun(graph), "运行失败");
export const runSmartTask = (robot: Moves, name: string) =>
  requireTaskSuccess(robot.requestWorkflowTaskRun(name), "运行任务失败");
