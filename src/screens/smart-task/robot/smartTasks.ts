import { IMITATIONS_NOT_COPIED } from "@/content/run/sequences/choreographyFiles";
import { isRecord, recordsOf, plainText, textsOf } from "@/core/fromOutside";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { isSuccess, type Reply, type robotApi } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { i18n, type TextKey } from "@/texts";

import type { WorkflowGraph } from "../model/graph";

/** A task that the robot keeps. */
export type SavedTask = {
  name: string;
  /** Its trigger counts. */
  active: boolean;
  /** Milliseconds since 1970; 0 when that is not known. */
  modified: number;
};

/** The robot has refused; its message is the robot's own reason, if it gave any. */
export class TaskRefusal extends Error {
  name = "TaskRefusal";
}

/** It has given no reason. Our own words are Chinese: other languages have a general text. */
class UnexplainedRefusal extends TaskRefusal {}

/** What keeps a work from becoming a step of a task. Its words are Chinese: other languages have a general text. */
export class MaterialFault extends Error {
  name = "MaterialFault";
}

/** In the words of the robot, the link or the cloud, if there are any. */
export function tellFailure(error: unknown, otherwise: TextKey) {
  console.warn("[SmartTask]", error);
  toastApi.error(reasonOf(error) || i18n.t(otherwise));
}

function reasonOf(error: unknown) {
  if (!(error instanceof Error)) return undefined;
  const { message } = error;
  if (error instanceof MaterialFault || error instanceof UnexplainedRefusal)
    return i18n.language.startsWith("zh") && message;
  if (message === IMITATIONS_NOT_COPIED) return i18n.t("common.runner.videoImitationSyncFailed");
  const isOfLink = error instanceof ResponseTimeoutError || message.startsWith("WebSocket ");
  return (isOfLink || error instanceof TaskRefusal || error instanceof RequestError) && message;
}

async function succeed<Data>(reply: Promise<Reply<Data>>, unexplained: string) {
  const data: Record<string, unknown> = { ...(await reply).data };
  if (isSuccess(data)) return data;
  const reason = [data.message, data.error, data.result].map(plainText).find(Boolean);
  throw reason ? new TaskRefusal(reason) : new UnexplainedRefusal(unexplained);
}

type Commands = ReturnType<typeof robotApi.until>;

/** The robot's workflow engine: it keeps smart tasks and runs one at a time. */
export const createSmartTasks = (robot: Commands) => ({
  /** Of the engine's run, the state and the node that is at work; and the tasks that the robot keeps. */
  async getSmartTaskState(timeoutMs?: number) {
    const { status, tasks } = await succeed(robot.requestWorkflowState(timeoutMs), "获取任务列表失败");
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
    const { workflow } = await succeed(robot.requestWorkflowTaskLoad(name), "加载任务失败");
    if (!workflow) throw new UnexplainedRefusal("任务内容为空");
    return workflow;
  },
  /** Never fails on the robot's answer. */
  async validateSmartTask(graph: WorkflowGraph) {
    const { data } = await robot.requestWorkflowValidate(graph);
    return { ok: isSuccess(data), errors: textsOf(data.errors) };
  },
  /** Replaces a task of that name. Gives back under which name the robot has it. */
  async saveSmartTask(name: string, graph: WorkflowGraph) {
    const saved = await succeed(robot.requestWorkflowTaskSave(name, graph), "保存任务失败");
    return plainText(saved.name) || name;
  },
  deleteSmartTask: (name: string) => succeed(robot.requestWorkflowTaskDelete(name), "删除任务失败"),
  /** Gives back whether its trigger counts by now. */
  async setSmartTaskActive(name: string, active: boolean) {
    const unexplained = active ? "开启任务失败" : "关闭任务失败";
    const changed = await succeed(robot.requestWorkflowTaskSetActive(name, active), unexplained);
    return changed.active === undefined ? active : !!changed.active;
  },
});

export const runSmartTaskDraft = (robot: Moves, graph: WorkflowGraph) =>
  succeed(robot.requestWorkflowRun(graph), "运行失败");
export const runSmartTask = (robot: Moves, name: string) => succeed(robot.requestWorkflowTaskRun(name), "运行任务失败");
