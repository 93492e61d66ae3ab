import { randomUUID } from "node:crypto";

import { writeMotion } from "../motion";
import type { Call } from "../service";
import type { Account, Records } from "./accountRecords";
import { mediaFile, textFile } from "./content/media";
import type { Storage } from "./content/storage";
import { readForm } from "./form";
import { Refusal, withRefusals } from "./refusal";

type Task = {
  id: string;
  owner: Account;
  robotType: string;
  name: string;
  startedAt: number;
  /** How it ended, if not by itself. */
  end?: "SUCCESS" | "TIMEOUT" | "CANCELLED" | "FAILED";
};

const SECONDS = 4;

/**
 * Turns videos into motions: an upload becomes a task that waits, generates and ends, at the pace that `pace` tells.
 * `pace.end` is how the next ones end. `tasks` may be changed.
 */
export function createMimora({ accounts, demandLogin }: Records, storage: Storage) {
  const pace = { waitMs: 8_000, generateMs: 12_000, end: "SUCCESS" as NonNullable<Task["end"]> };
  const tasks = new Set<Task>();
  const [kim] = accounts;
  const earlier = { owner: kim!, robotType: "HU_Q73_01", startedAt: 0 };
  tasks.add({ ...earlier, id: "task-wave", name: "HelloAll", end: "SUCCESS" });
  tasks.add({ ...earlier, id: "task-dark", name: "TooDark", end: "FAILED" });

  const waited = ({ startedAt }: Task) => Date.now() - startedAt;
  const statusOf = (task: Task) => {
    if (task.end) return task.end;
    if (waited(task) < pace.waitMs) return "QUEUED";
    return waited(task) < pace.waitMs + pace.generateMs ? "GENERATING" : pace.end;
  };
  function describe(call: Call, task: Task) {
    const status = statusOf(task);
    const told = { task_id: task.id, name: task.name, status };
    if (status === "QUEUED")
      return { ...told, queue_ahead: 1, estimated_wait_seconds: Math.ceil((pace.waitMs - waited(task)) / 1_000) };
    if (status === "GENERATING")
      return { ...told, generation_progress: (waited(task) - pace.waitMs) / pace.generateMs };
    if (status !== "SUCCESS") return told;
    return {
      ...told,
      preview_mp4_url: storage.addressOf(call, "preview.mp4", mediaFile("films/wave.mp4")),
      action_txt_url: storage.addressOf(call, "action.txt", textFile("action.txt", writeMotion(SECONDS))),
      duration_sec: SECONDS,
    };
  }
  function find(call: Call) {
    const owner = demandLogin(call);
    const task = [...tasks].find(({ id }) => id === call.params.id);
    if (task?.owner !== owner) throw new Refusal(404, ["No such task", "任务不存在"]);
    return task;
  }

  const service = withRefusals({
    "POST /mimora/v1/upload/direct": async (call) => {
      const owner = demandLogin(call);
      const { texts, file } = await readForm(call);
      const { name, robot_model: robotType } = texts;
      if (!name || !robotType || file?.type !== "video/mp4")
        throw new Refusal(400, ["Please upload an MP4 video with a name", "请上传带名称的 MP4 视频"]);
      const id = randomUUID();
      tasks.add({ id, owner, robotType, name, startedAt: Date.now() });
      return { body: { task_id: id } };
    },
    "GET /mimora/v1/tasks": (call) => {
      const owner = demandLogin(call);
      const robotType = call.query.get("robot_type");
      const own = [...tasks].filter((task) => task.owner === owner && task.robotType === robotType).reverse();
      return { body: { tasks: own.slice(0, 100).map((task) => describe(call, task)) } };
    },
    "GET /mimora/v1/tasks/:id": (call) => ({ body: describe(call, find(call)) }),
    "DELETE /mimora/v1/tasks/:id": (call) => {
      tasks.delete(find(call));
      return { body: {} };
    },
    "POST /mimora/v1/tasks/:id/cancel": (call) => {
      const task = find(call);
      if (statusOf(task) !== "QUEUED") throw new Refusal(409, ["It has begun already", "任务已开始"]);
      task.end = "CANCELLED";
      return { body: {} };
    },
  });
  return { service, tasks, pace };
}
