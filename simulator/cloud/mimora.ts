import { randomUUID } from "node:crypto";

import { writeMotion } from "../motion";
import type { Call } from "../service";
import type { Account, Records } from "./accountRecords";
import { mediaFile, textFile } from "./content/media";
import type { Storage } from "./content/storage";
import { readForm } from "./form";
import { Refusal, withRefusals } from "./refusal";

type End = "SUCCESS" | "CANCELLED" | "FAILED";
type Task = {
  id: string;
  owner: Account;
  robotType: string;
  name: string;
  startedAt: number;
  /** The video that the result shows. */
  video: Video;
  /** If this is not set, the task ends successfully after the times in `pace`. */
  ended?: End;
  /** The addresses of the result's files. They are renewed when they are no longer valid. */
  addresses?: { preview_mp4_url: string; action_txt_url: string };
};

/** The videos of `simulator/media/` that results show, with their lengths. */
const videos = [
  { name: "wave", seconds: 4 },
  { name: "tai-chi", seconds: 16 },
  { name: "cheer", seconds: 8 },
  { name: "bow", seconds: 4 },
];
type Video = (typeof videos)[number];

/**
 * Turns videos into motions: each upload becomes a task that waits, generates and ends. Tests may change `tasks`, and
 * with `pace` how long tasks wait and generate.
 */
export function createMimora({ accounts, requireLogin }: Records, storage: Storage) {
  const pace = { waitMs: 8_000, generateMs: 12_000 };
  const tasks = new Set<Task>();
  const [kim] = accounts;
  const earlier = (name: string, video: number, as: End = "SUCCESS") =>
    tasks.add({
      id: `task-${tasks.size + 1}`,
      owner: kim!,
      robotType: "HU_Q73_01",
      name,
      startedAt: 0,
      video: videos[video]!,
      ended: as,
    });
  earlier("TakeABow", 3);
  earlier("GoalCheer", 2);
  earlier("TooDark", 0, "FAILED");
  earlier("TaiChiOpening", 1);
  earlier("HelloAll", 0);

  function statusOf({ startedAt, ended }: Task) {
    const waited = Date.now() - startedAt;
    if (ended) return ended;
    if (waited < pace.waitMs) return "QUEUED";
    return waited < pace.waitMs + pace.generateMs ? "GENERATING" : "SUCCESS";
  }
  function addressesOf(call: Call, { name, seconds }: Video) {
    return {
      preview_mp4_url: storage.addressOf(call, `${name}.mp4`, mediaFile(`videos/${name}.mp4`)),
      action_txt_url: storage.addressOf(call, "action.txt", textFile("action.txt", writeMotion(seconds))),
    };
  }
  function describe(call: Call, task: Task) {
    const status = statusOf(task);
    const waited = Date.now() - task.startedAt;
    const told = { task_id: task.id, name: task.name, status };
    if (status === "QUEUED")
      return { ...told, queue_ahead: 1, estimated_wait_seconds: Math.ceil((pace.waitMs - waited) / 1_000) };
    if (status === "GENERATING") return { ...told, generation_progress: (waited - pace.waitMs) / pace.generateMs };
    if (status !== "SUCCESS") return told;
    if (!task.addresses || !storage.holds(task.addresses.preview_mp4_url))
      task.addresses = addressesOf(call, task.video);
    return { ...told, ...task.addresses, duration_sec: task.video.seconds };
  }
  function find(call: Call) {
    const owner = requireLogin(call);
    const task = [...tasks].find(({ id }) => id === call.params.id);
    if (task?.owner !== owner) throw new Refusal(404, ["No such task", "任务不存在"]);
    return task;
  }

  const service = withRefusals({
    "POST /mimora/v1/upload/direct": async (call) => {
      const owner = requireLogin(call);
      const { texts, file } = await readForm(call);
      const { name, robot_model: robotType } = texts;
      if (!name || !robotType || file?.type !== "video/mp4")
        throw new Refusal(400, ["Please upload an MP4 video with a name", "请上传带名称的 MP4 视频"]);
      const id = randomUUID();
      tasks.add({ id, owner, robotType, name, startedAt: Date.now(), video: videos[tasks.size % videos.length]! });
      return { body: { task_id: id } };
    },
    "GET /mimora/v1/tasks": (call) => {
      const owner = requireLogin(call);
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
      task.ended = "CANCELLED";
      return { body: {} };
    },
  });
  return { service, tasks, pace };
}
