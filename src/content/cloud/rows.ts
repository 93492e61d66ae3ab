import { isRecord, recordsOf } from "@/core/fromOutside";

import type { StoredFiles } from "../storedFiles";

/** A work as the content server sends it. Any field may be missing or nonsense: read them with `fromOutside`. */
type Row<Field extends string> = { [Name in Field]?: unknown };

/** Of an official library. */
export type HubDefaultRow = Row<
  | "dance_name"
  | "motion_name"
  | "display_name"
  | "display_name_i18n"
  | "has_video"
  | "video_url"
  | "duration"
  | "has_thumbnail"
  | "thumbnail_url"
  | "difficulty"
  | "tags"
  | "safety_distance"
>;

type DanceField = "dance_name" | "display_name" | "dance_type" | "duration" | "video_url" | "last_modified" | "status";
/** Of the user's dance works. */
export type HubDanceRow = { item?: Row<DanceField | "files">; files?: unknown };
/** Of the list that holds the works of all kinds, flat. */
export type HubMergedDanceRow = Row<DanceField | "id" | "files">;
/** Of the taught trajectories: flat, or under `item` with the files beside it. */
export type HubTeachingRow = Record<string, unknown>;

/** The rows of a list reply. What must not take nonsense for an empty list asks `hasRows` first. */
export const rowsOf = <R>(reply: unknown) => recordsOf(dataOf(reply).items) as R[];
export const hasRows = (reply: unknown) => Array.isArray(dataOf(reply).items) || dataOf(reply).total === 0;

/** How many works the server holds for the question, on whatever page. */
export function totalOf(reply: unknown) {
  const { total } = dataOf(reply);
  return typeof total === "number" ? total : rowsOf(reply).length;
}

const dataOf = (reply: unknown) => (isRecord(reply) && isRecord(reply.data) ? reply.data : {});

export const filesOf = ({ item, files }: HubDanceRow): StoredFiles =>
  isRecord(files) ? files : isRecord(item?.files) ? item.files : {};
