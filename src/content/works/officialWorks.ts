import { isRecord, recordsOf, trimmedText, webAddress } from "@/core/fromOutside";

import type { HubDefaultRow } from "../cloud/rows";
import { type Audience, audiences, type DanceItem, displayNameOf, tagsOf } from "./DanceItem";
import { formatDuration } from "./durations";

/** What dances and motions have in common; nothing for a row that cannot be played. */
function takeOfficialCommon(row: HubDefaultRow) {
  const videoUri = webAddress(row.video_url);
  const duration = formatDuration(row.duration);
  if (row.has_video !== true || !videoUri || !duration) return undefined;
  const thumbnailUri = row.has_thumbnail === true ? webAddress(trimmedText(row.thumbnail_url)) : undefined;
  return {
    duration,
    videoUri,
    thumbnailUri,
    difficulty: trimmedText(row.difficulty),
    tags: tagsOf(row.tags),
    safetyDistance: typeof row.safety_distance === "number" ? row.safety_distance : undefined,
  };
}

export function defaultDanceToItem(row: HubDefaultRow, language?: string): DanceItem | undefined {
  const common = takeOfficialCommon(row);
  const name = trimmedText(row.dance_name);
  if (!common || !name) return undefined;
  return { id: name, rc_mapping: name, title: displayNameOf(row, name, language), ...common };
}

export function defaultMotionToItem(row: HubDefaultRow, language?: string): DanceItem | undefined {
  const common = takeOfficialCommon(row);
  const name = trimmedText(row.motion_name);
  if (!common || !name) return undefined;
  return { id: name, title: name, motionNameCn: displayNameOf(row, name, language), ...common };
}

const nameIn = (entry: Record<string, unknown>, canBeMotionName: boolean) =>
  trimmedText(entry.rc_mapping ?? (canBeMotionName ? entry.motion_name_en : undefined));

/** The dances that the robot holds, in its order, as the official library describes them. */
export const buildOfficialDanceListFromHub = (
  robotDances: unknown,
  rows: HubDefaultRow[],
  language?: string,
  audience: Audience = "console",
) =>
  match(robotDances, rows, audience, {
    keyOfRow: (row) => trimmedText(row.dance_name),
    keyOfEntry: (entry) => nameIn(entry, audiences[audience].isFullLibrary),
    idOf: ({ id }) => id,
    toItem: (row) => defaultDanceToItem(row, language),
  });

export const buildOfficialActionListFromHub = (
  robotMotions: unknown,
  rows: HubDefaultRow[],
  language?: string,
  audience: Audience = "console",
) =>
  match(robotMotions, rows, audience, {
    keyOfRow: (row) => trimmedText(row.motion_name),
    keyOfEntry: (entry) => nameIn(entry, true),
    idOf: ({ motion_index }) => motion_index,
    toItem: (row) => defaultMotionToItem(row, language),
  });

type Matching = {
  keyOfRow: (row: HubDefaultRow) => string;
  keyOfEntry: (entry: Record<string, unknown>) => string;
  idOf: (entry: Record<string, unknown>) => unknown;
  toItem: (row: HubDefaultRow) => DanceItem | undefined;
};

function match(entries: unknown, rows: HubDefaultRow[], audience: Audience, matching: Matching) {
  const { keyOfRow, keyOfEntry, idOf, toItem } = matching;
  const byName = new Map(rows.filter(isRecord).map((row) => [keyOfRow(row), row]));
  return recordsOf(entries).flatMap((entry) => {
    const key = keyOfEntry(entry);
    const item = key && byName.has(key) ? toItem(byName.get(key)!) : undefined;
    if (!item || (item.difficulty === "hard" && !audiences[audience].isFullLibrary)) return [];
    return [{ ...item, id: String(idOf(entry) ?? item.id) }];
  });
}
