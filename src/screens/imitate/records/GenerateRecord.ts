import type { GenerateTask } from "@/content/cloud/videoToMotionApi";
import { trimmedText, webAddress } from "@/core/fromOutside";
import { i18n } from "@/texts";

/** A video that the cloud turns into a motion, as the screen shows it. */
export type GenerateRecord = {
  task_id: string;
  title: string;
  status: "queued" | "generating" | "failed" | "done";
  /** The address of the video that shows the motion. */
  video?: string;
  /** The address of the file with the motion. */
  actionTxtUrl?: string;
  duration_sec?: number;
  queueAhead?: number;
  estimatedWaitSeconds?: number;
  /** A fraction up to 1, or a percentage. */
  generationProgress?: number;
};

const statuses: Record<string, GenerateRecord["status"]> = {
  SUCCESS: "done",
  QUEUED: "queued",
  TIMEOUT: "failed",
  CANCELLED: "failed",
  FAILED: "failed",
};

const finite = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? value : undefined);

/** `index`: the place in the cloud's list, which replaces a missing id. */
export function mapItemToRecord(task: GenerateTask, index: number): GenerateRecord {
  const id = trimmedText(task.task_id);
  return {
    task_id: id || String(index),
    title: titleOf(task.name, id, index),
    status: statuses[trimmedText(task.status).toUpperCase()] ?? "generating",
    video: webAddress(task.preview_mp4_url),
    actionTxtUrl: webAddress(task.action_txt_url),
    duration_sec: finite(task.duration_sec),
    queueAhead: finite(task.queue_ahead),
    estimatedWaitSeconds: finite(task.estimated_wait_seconds),
    generationProgress: finite(task.generation_progress),
  };
}

function titleOf(name: unknown, id: string, index: number) {
  if (typeof name === "string" && name.trim()) return name;
  if (id) return id.length > 8 ? `${id.slice(0, 8)}…` : id;
  return i18n.t("imitate.taskItem", { index: index + 1 });
}

const comparedFields = [
  "task_id",
  "title",
  "status",
  "video",
  "queueAhead",
  "estimatedWaitSeconds",
  "generationProgress",
] as const;
const isRecordEqual = (a: GenerateRecord, b: GenerateRecord) => comparedFields.every((field) => a[field] === b[field]);

export const isListUnchanged = (before: GenerateRecord[], now: GenerateRecord[]) =>
  before.length === now.length && before.every((record, i) => isRecordEqual(record, now[i]!));

/** Whether the cloud is still working on the video. */
export const isUnderWay = ({ status }: GenerateRecord) => status === "queued" || status === "generating";
