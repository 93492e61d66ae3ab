import { isRecord, recordsOf } from "@/core/fromOutside";
import { refuseCall } from "@/core/http/refuseCall";
import type { CallOptions } from "@/core/http/request";

import type { StoredFiles } from "../storedFiles";

/** A work as the content server sends it. Any field may be missing or invalid: read them with `fromOutside`. */
type Row<Field extends string> = { [Name in Field]?: unknown };

/** A row of an official library. */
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
/** A row of the list of the user's dance works. */
export type HubDanceRow = { item?: Row<DanceField | "files">; files?: unknown };
/** A row of the list with works of all kinds. Its fields are not nested. */
export type HubMergedDanceRow = Row<DanceField | "id" | "files">;
/** A row of the list of taught motions. The fields are either flat, or under `item` with `files` next to `item`. */
export type HubTeachingRow = Record<string, unknown>;

/**
 * The rows of a reply. The server may leave out an empty list. A reply in another format is an error: if it counted as
 * an empty list, the app might replace a work without asking.
 */
export function rowsOf<R>(reply: unknown, options?: CallOptions) {
  if (!hasRows(reply)) throw refuseCall("a reply without a list", options);
  return recordsOf(dataOf(reply).items) as R[];
}
const hasRows = (reply: unknown) => isRecord(reply) && isRecord(reply.data) && Array.isArray(reply.data.items ?? []);

/** The number of works that match the request on all pages. Undefined if the reply does not contain it. */
export function totalOf(reply: unknown) {
  const { total } = dataOf(reply);
  return typeof total === "number" ? total : undefined;
}

const dataOf = (reply: unknown) => (isRecord(reply) && isRecord(reply.data) ? reply.data : {});

export const filesOf = ({ item, files }: HubDanceRow): StoredFiles =>
  isRecord(files) ? files : isRecord(item?.files) ? item.files : {};
