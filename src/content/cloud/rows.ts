import { isRecord, recordsOf } from "@/core/fromOutside";
import { refusal } from "@/core/http/refusal";
import type { Quiet } from "@/core/http/request";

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

/**
 * The rows of a list reply. One without a list says nothing about works, and fails like a call: or somebody's would be
 * replaced without a question, or taken back.
 */
export function rowsOf<R>(reply: unknown, options?: Quiet) {
  if (!hasRows(reply)) throw refusal("a reply without a list", options);
  return recordsOf(dataOf(reply).items) as R[];
}
export const hasRows = (reply: unknown) => Array.isArray(dataOf(reply).items) || dataOf(reply).total === 0;

/** How many works the server holds for the question, on whatever page; nothing when it does not say. */
export function totalOf(reply: unknown) {
  const { total } = dataOf(reply);
  return typeof total === "number" ? total : undefined;
}

const dataOf = (reply: unknown) => (isRecord(reply) && isRecord(reply.data) ? reply.data : {});

export const filesOf = ({ item, files }: HubDanceRow): StoredFiles =>
  isRecord(files) ? files : isRecord(item?.files) ? item.files : {};
