import { formOf } from "@/core/http/formOf";
import { pathSegment } from "@/core/http/pathSegment";
import { type CallOptions, request } from "@/core/http/request";
import type { FormFile } from "@/platform/formFile";

/** A motion that the cloud generates from a video. Any field may be missing or invalid. */
export type GenerateTask = {
  task_id?: unknown;
  name?: unknown;
  /**
   * "QUEUED", "SUCCESS", "TIMEOUT", "CANCELLED" or "FAILED", in upper or lower case. Any other value means that the
   * cloud is generating the motion.
   */
  status?: unknown;
  preview_mp4_url?: unknown;
  action_txt_url?: unknown;
  duration_sec?: unknown;
  queue_ahead?: unknown;
  estimated_wait_seconds?: unknown;
  /** A fraction up to 1, or a percentage. */
  generation_progress?: unknown;
};

const tasks = "/mimora/v1/tasks";

export async function uploadVideo(video: Omit<FormFile, "type"> & { type?: string }, robotType: string, name: string) {
  const form = await formOf([
    ["file", { ...video, type: video.type || "video/mp4" }],
    ["robot_model", robotType],
    ["name", name],
  ]);
  return request.post("/mimora/v1/upload/direct", form, { headers: { Accept: "*/*" } });
}

export const getGenerateList = (robotType: string, options?: CallOptions) =>
  request.get<{ tasks?: unknown }>(tasks, { params: { page: 1, page_size: 100, robot_type: robotType }, ...options });
export const getGenerateDetail = async (id: string, options?: CallOptions) =>
  request.get<GenerateTask>(`${tasks}/${pathSegment(id)}`, options);
export const deleteGenerateList = async (id: string) => request.delete(`${tasks}/${pathSegment(id)}`);
export const cancelGenerateList = async (id: string) => request.post(`${tasks}/${pathSegment(id)}/cancel`);
