import { buildMultipartBody } from "@/core/http/buildMultipartBody";
import { formOf } from "@/core/http/formOf";
import { type CallOptions, request, type RequestOptions } from "@/core/http/request";
import type { FormFile } from "@/platform/formFile";

import { robotFiles } from "../robot-files/robotFiles";
import { type HubDanceRow, type HubDefaultRow, type HubMergedDanceRow, rowsOf, totalOf } from "./rows";

type Cancellation = Pick<RequestOptions, "signal">;

const service = "/base-prefix-app-data-hub/api/v1";
const UPLOAD_TIMEOUT_MS = 180_000;
/** These parameters request one page that is large enough for all works. */
const WHOLE_LIST = { with_video_url: true, page: 1, page_size: 100_000 };
export const HUB_USER_LIST_PAGE_SIZE = 500;

type UserListQuery = {
  robotType: string;
  userId: string;
  page?: number;
  pageSize?: number;
  danceType?: string;
  /** One name, or several joined by commas. */
  danceName?: string;
};

/** One page of the user's dance works, and the number of works on all pages. */
export async function fetchHubUserMimicDanceListWithTotal(query: UserListQuery, options?: CallOptions) {
  const { robotType, userId, page = 1, pageSize = HUB_USER_LIST_PAGE_SIZE, danceType, danceName } = query;
  const params = {
    robot_type: robotType,
    user_id: userId,
    page,
    page_size: pageSize,
    with_video_url: true,
    dance_type: danceType || undefined,
    dance_name: danceName?.trim() || undefined,
  };
  const reply = await request.get(`${service}/mimic-dance/list`, { params, ...options });
  const rows = rowsOf<HubDanceRow>(reply, options);
  const total = totalOf(reply) ?? rows.length;
  console.log("[app-data-hub] mimic-dance/list response", { robotType, page, danceType }, rows.length, total);
  return { rows, total };
}

export const fetchHubUserMimicDanceList = async (query: UserListQuery, options?: CallOptions) =>
  (await fetchHubUserMimicDanceListWithTotal(query, options)).rows;

export async function fetchHubUserMotionList(query: Omit<UserListQuery, "danceType" | "danceName">) {
  const { robotType, userId, page = 1, pageSize = HUB_USER_LIST_PAGE_SIZE } = query;
  const params = { robot_type: robotType, user_id: userId, page, page_size: pageSize, with_video_url: true };
  return rowsOf<HubDanceRow>(await request.get(`${service}/motion/list`, { params }));
}

type OfficialQuery = { robotType: string };

export const fetchHubDefaultDanceList = (query: OfficialQuery, options?: CallOptions) =>
  fetchOfficial("mimic-dance", query, options);
export const fetchHubDefaultMotionList = (query: OfficialQuery, options?: CallOptions) =>
  fetchOfficial("motion", query, options);

async function fetchOfficial(kind: "mimic-dance" | "motion", { robotType }: OfficialQuery, options?: CallOptions) {
  const params = { robot_type: robotType, with_video_url: true };
  const reply = await request.get(`${service}/${kind}/list-default`, { params, ...options });
  return rowsOf<HubDefaultRow>(reply, options);
}

/** All works of any kind that the account may see, for a robot type. */
export async function getDanceLibraryList(robotType: string, options?: CallOptions) {
  const params = { robot_type: robotType, ...WHOLE_LIST };
  const reply = await request.get(`${service}/mimic-dance/list-merged`, { params, ...options });
  return rowsOf<HubMergedDanceRow>(reply, options);
}

export async function findDanceLibraryItemByName(robotType: string, name: string, options?: CallOptions) {
  const wanted = name.trim();
  if (!wanted) return undefined;
  const rows = await getDanceLibraryList(robotType, options);
  return rows.find(({ dance_name }) => typeof dance_name === "string" && dance_name.trim() === wanted);
}

/** Deletes one work with all its files, not the whole library. */
export const deleteDanceLibrary = (name: string, robotType: string, options?: CallOptions) =>
  request.delete(`${service}/mimic-dance/delete`, {
    params: { dance_name: name.trim(), robot_type: robotType },
    ...options,
  });

type DanceExport = Cancellation & {
  /** The name of the file within the work. */
  filePath?: string;
  overwrite?: boolean;
  danceType?: "choreography" | "video_imitation";
  durationSeconds?: number;
};

/** Stores one file of a dance work. All files that are stored under the same `name` form one work. */
export async function exportToDanceLibrary(name: string, robotType: string, file: FormFile, options: DanceExport = {}) {
  const { danceType = "video_imitation", durationSeconds = NaN, overwrite = false, signal } = options;
  const { filePath = file.type === "video/mp4" ? "video.mp4" : "action.txt" } = options;
  const form = await formOf([
    ["robot_type", robotType],
    ["dance_name", name],
    ["file_path", filePath],
    ["overwrite", String(overwrite)],
    ["dance_type", danceType],
    ["duration", Number.isFinite(durationSeconds) ? String(durationSeconds) : undefined],
    ["file", file],
  ]);
  const headers = { Accept: "*/*" };
  return request.post(`${service}/mimic-dance/upload`, form, { headers, timeout: UPLOAD_TIMEOUT_MS, signal });
}

export const getManualTeachList = (robotType: string, options?: CallOptions) =>
  request.get(`${service}/teaching/list`, { params: { robot_type: robotType, ...WHOLE_LIST }, ...options });

export const deleteManualTeach = (teachingName: string, robotType: string) =>
  request.delete(`${service}/teaching/delete`, { params: { teaching_name: teachingName, robot_type: robotType } });

type TeachingExport = {
  robot_type: string;
  teaching_name: string;
  display_name?: string;
  /** The name of the recording on the robot. */
  filePath: string;
  overwrite?: boolean;
  /** In seconds. */
  duration?: number;
};

/** Stores the trajectory that the robot has recorded. Without `overwrite`, the server refuses a name that is taken. */
export async function exportToTeachingLibrary(teaching: TeachingExport, options?: CallOptions) {
  const {
    robot_type,
    teaching_name,
    display_name = teaching_name,
    filePath,
    overwrite = false,
    duration = 0,
  } = teaching;
  const trajectory = await robotFiles.getManualTeachContent(filePath, options);
  const { body, headers } = buildMultipartBody([
    { name: "robot_type", content: robot_type },
    { name: "teaching_name", content: teaching_name },
    { name: "file_path", content: filePath },
    { name: "display_name", content: display_name },
    { name: "overwrite", content: String(overwrite) },
    { name: "duration", content: String(duration) },
    { name: "file", content: trajectory, file: { name: `${display_name}.csv`, type: "text/csv" } },
  ]);
  return request.post(`${service}/teaching/upload`, body, { headers, timeout: UPLOAD_TIMEOUT_MS, ...options });
}
