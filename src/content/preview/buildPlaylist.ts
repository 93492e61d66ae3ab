import type { MediaSource } from "@/platform/media";

import type { WorkItem } from "../works/WorkItem";

/** A work, or any other film. `key` identifies it. */
export type Film = Pick<WorkItem, "key"> & Partial<WorkItem>;

/** The clips of a work in play order. Empty until the work's description has been read. */
export function buildPlaylist(work?: Partial<WorkItem>): MediaSource[] {
  if (work?.description) return [];
  if (work?.videoUriList?.length) return work.videoUriList;
  if (work?.videoLocal !== undefined) return [work.videoLocal];
  return work?.videoUri ? [work.videoUri] : [];
}

/** Finds the clip at a time within the whole work. Clips of unknown length are assumed to have the average length. */
export function findClip(time: number, total: number, lengths: (number | undefined)[]) {
  const target = Math.min(Math.max(time, 0), total);
  const average = total / lengths.length;
  let start = 0;
  for (const [index, length = average] of lengths.entries()) {
    if (target < start + length || index === lengths.length - 1) {
      return { index, start, position: Math.max(0, target - start) };
    }
    start += length;
  }
  return { index: 0, start: 0, position: 0 };
}
