import { recordsOf, trimmedText, webAddress } from "@/core/fromOutside";

import type { HubDefaultRow } from "../cloud/rows";
import { type Purpose, type DanceItem, displayNameOf, readTags } from "./DanceItem";
import { formatDuration } from "./durations";

/** The fields that dances and motions have in common. Undefined if the work cannot be played. */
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
    tags: readTags(row.tags),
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

type Entry = Record<string, unknown>;
type Kind = {
  toItem(row: HubDefaultRow, language?: string): DanceItem | undefined;
  rowNameOf(row: HubDefaultRow): unknown;
  idOf(entry: Entry): unknown;
  nameOf(entry: Entry, purpose: Purpose): unknown;
};

/**
 * Creates a function that lists the robot's works in the robot's order, with the details from the official library.
 */
const createListing =
  ({ toItem, rowNameOf, idOf, nameOf }: Kind) =>
  (entries: unknown, rows: HubDefaultRow[], language?: string, purpose: Purpose = "console") => {
    // If several rows have the same name, the latest one counts, even if it cannot be played: an older one may not
    // mention the risks of the work.
    const byName = new Map(recordsOf(rows).map((row) => [trimmedText(rowNameOf(row)), row]));
    return recordsOf(entries).flatMap((entry) => {
      const row = byName.get(trimmedText(nameOf(entry, purpose)));
      const item = row && toItem(row, language);
      if (!item) return [];
      // Difficult works must not become part of a choreography.
      if (item.difficulty === "hard" && purpose === "editor") return [];
      return [{ ...item, id: String(idOf(entry) ?? item.id) }];
    });
  };

export const buildOfficialDanceListFromHub = createListing({
  toItem: defaultDanceToItem,
  rowNameOf: ({ dance_name }) => dance_name,
  idOf: ({ id }) => id,
  // The editor only offers dances with an `rc_mapping`.
  nameOf: ({ rc_mapping, motion_name_en }, purpose) =>
    rc_mapping ?? (purpose === "console" ? motion_name_en : undefined),
});
export const buildOfficialActionListFromHub = createListing({
  toItem: defaultMotionToItem,
  rowNameOf: ({ motion_name }) => motion_name,
  idOf: ({ motion_index }) => motion_index,
  nameOf: ({ rc_mapping, motion_name_en }) => rc_mapping ?? motion_name_en,
});
