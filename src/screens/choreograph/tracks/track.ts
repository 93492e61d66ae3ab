import type { OfficialKind } from "@/content/lists/officialLibraryCache";
import { parseMmSs } from "@/content/works/durations";

/** A file of a stored work. Without `file`, it is the video of the work itself. */
export type WorkFile = { robotType: string; work: string; file?: string };
/** The video of an official dance or motion. */
export type OfficialVideo = { robotType: string; library: OfficialKind; name: string };
/** Where a file comes from. This is needed to look up the file's address again, because addresses expire. */
export type Origin = WorkFile | OfficialVideo;

/** A song, in the library or on the track. Times are in seconds. */
export type MusicItem = {
  id: string;
  /** The name of the file, with its extension. */
  name: string;
  uri: string;
  /** The length that is played: of the clip, or of the whole file if it was not cut. */
  duration?: number;
  /** The length of the whole file. */
  sourceDuration?: number;
  clipStart?: number;
  /** Without it, the clip runs to the end of the file. */
  clipEnd?: number;
  origin?: Origin;
};

/** An action of the robot, with the video that shows it. */
export type ActionTrackItem = {
  id: string;
  /** The robot's name for the action, or the display name of a video from a stored work. */
  title: string;
  motionNameCn?: string;
  /** For example "03:25", or "--:--" if unknown. */
  duration: string;
  type: "mp4" | "dance";
  videoUri: string;
  thumbnailUri?: string;
  material: { kind: "action" | "dance"; origin: "official" | "mine" | "library" };
  /** The robot's name for a dance. */
  nameForActionList?: string;
  /** The names of all actions that the robot performs for this item. */
  libraryActionNames?: string[];
  origin?: Origin;
};

/** The content of both tracks, in play order. */
export type TrackLists = { music: MusicItem[]; actions: ActionTrackItem[] };

/** An item with its place on the timeline, in seconds. */
export type TimelineSegment<Item> = { item: Item; startTime: number; duration: number };

export const getMusicClipStartSeconds = ({ clipStart = 0 }: MusicItem) => Math.max(0, clipStart);
export function getMusicClipEndSeconds(item: MusicItem) {
  const start = getMusicClipStartSeconds(item);
  return item.clipEnd ?? start + Math.max(0, item.sourceDuration ?? item.duration ?? 0);
}
export const getMusicClipLengthSeconds = (item: MusicItem) =>
  Math.max(0, getMusicClipEndSeconds(item) - getMusicClipStartSeconds(item));
/** The part of the file that is played, and the length of the file, if it is known. */
export const clipOf = (item: MusicItem) => ({
  clipStart: getMusicClipStartSeconds(item),
  clipEnd: getMusicClipEndSeconds(item),
  length: item.sourceDuration ?? item.duration,
});

/** The length of an action is a whole number of seconds. */
export const getActionSeconds = ({ duration }: Pick<ActionTrackItem, "duration">) => parseMmSs(duration);

/** Places the items one after the other, from the start of the timeline. */
export function layOut<Item>(items: Item[], lengthOf: (item: Item) => number): TimelineSegment<Item>[] {
  let end = 0;
  return items.map((item) => {
    const duration = lengthOf(item);
    const startTime = end;
    end += duration;
    return { item, startTime, duration };
  });
}
export const audioSegmentsOf = (music: MusicItem[]) => layOut(music, getMusicClipLengthSeconds);
export const actionSegmentsOf = (actions: ActionTrackItem[]) => layOut(actions, getActionSeconds);

export function trackSeconds(segments: TimelineSegment<unknown>[]) {
  const last = segments.at(-1);
  return last ? last.startTime + last.duration : 0;
}

/**
 * The index at which an item is inserted: before or after the item at that time, whichever end is closer. Items without
 * a length do not count.
 */
export function computeHalfSegmentInsertIndex(durations: number[], time: number) {
  let start = 0;
  for (const [index, duration] of durations.entries()) {
    if (duration <= 0) continue;
    const end = start + duration;
    if (time >= start && time < end - 1e-9) return time < (start + end) / 2 ? index : index + 1;
    start = end;
  }
  return time <= 0 ? 0 : durations.length;
}
