import type { GenerateTask } from "@/content/cloud/videoToMotionApi";
import { withoutQuery } from "@/content/storedFiles";
import { trimmedText, webAddress } from "@/core/fromOutside";
import { i18n } from "@/texts";

/** A task of the service that turns videos into motions, as the screen shows it. */
export type GenerateRecord = {
  /** If the service sends no id, this is the place in the list. It can be used as a key, but not for requests. */
  task_id: string;
  hasId: boolean;
  title: string;
  status: "queued" | "generating" | "failed" | "done";
  /** The address of the video that shows the motion. */
  video?: string;
  /** The address of the motion. */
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

export function mapItemToRecord(task: GenerateTask, index: number): GenerateRecord {
  const id = trimmedText(task.task_id);
  return {
    task_id: id || String(index),
    hasId: id !== "",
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

/** The fields that decide whether a record has changed. */
const compared = ["task_id", "title", "status", "queueAhead", "estimatedWaitSeconds", "generationProgress"] as const;
/** The addresses of files may have a new signature each time. */
export const isRecordEqual = (a: GenerateRecord, b: GenerateRecord) =>
  compared.every((field) => Object.is(a[field], b[field])) &&
  withoutQuery(a.video ?? "") === withoutQuery(b.video ?? "");

export const isListUnchanged = (a: GenerateRecord[], b: GenerateRecord[]) =>
  a.length === b.length && a.every((record, i) => record === b[i] || isRecordEqual(record, b[i]!));

/** Whether the service is still working on the task, and can be asked for its progress. */
export const isUnderWay = ({ hasId, status }: GenerateRecord) =>
  hasId && (status === "queued" || status === "generating");
