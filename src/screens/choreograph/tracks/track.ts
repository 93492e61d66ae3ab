import type { OfficialKind } from "@/content/lists/officialLibraryCache";
import { parseMmSs } from "@/content/works/durations";

/** Which file the cloud holds under an address: addresses expire. Without a file's name, it is the work's own film. */
export type Origin = { robotType: string } & (
  { work: string; file?: string } | { library: OfficialKind; name: string }
);

/** A piece of music, imported or on the track. Seconds. */
export type MusicItem = {
  id: string;
  /** The file's, with its ending. */
  name: string;
  uri: string;
  /** Of the file, or of the clip. */
  duration?: number;
  /** Of the whole file. */
  sourceDuration?: number;
  clipStart?: number;
  /** Without it, the clip runs to the end of the file. */
  clipEnd?: number;
  origin?: Origin;
};

/** Something that the robot performs, with the film that shows it. */
export type ActionTrackItem = {
  id: string;
  /** The robot's name for it; of what comes from a stored work, the name to show. */
  title: string;
  motionNameCn?: string;
  /** "03:25", or "--:--" when nobody knows. */
  duration: string;
  type: "mp4" | "dance";
  videoUri: string;
  thumbnailUri?: string;
  material: { kind: "action" | "dance"; origin: "official" | "mine" | "library" };
  /** The robot's name for a dance. */
  nameForActionList?: string;
  /** All that the robot performs for it. */
  libraryActionNames?: string[];
  origin?: Origin;
};

/** Where an item lies, in seconds. */
export type TimelineSegment<Item> = { item: Item; startTime: number; duration: number };

export const getMusicClipStartSeconds = ({ clipStart = 0 }: MusicItem) => Math.max(0, clipStart);
export function getMusicClipEndSeconds(item: MusicItem) {
  const start = getMusicClipStartSeconds(item);
  return item.clipEnd ?? start + Math.max(0, item.sourceDuration ?? item.duration ?? 0);
}
export const getMusicClipLengthSeconds = (item: MusicItem) =>
  Math.max(0, getMusicClipEndSeconds(item) - getMusicClipStartSeconds(item));
/** Within the whole file, if its length is known. */
export const clipOf = (item: MusicItem) => ({
  clipStart: getMusicClipStartSeconds(item),
  clipEnd: getMusicClipEndSeconds(item),
  length: item.sourceDuration ?? item.duration,
});

/** Actions take whole seconds. */
export const getActionSeconds = ({ duration }: Pick<ActionTrackItem, "duration">) => parseMmSs(duration);

/** One after the other, from the beginning on. */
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

export function endOf(segments: TimelineSegment<unknown>[]) {
  const last = segments.at(-1);
  return last ? last.startTime + last.duration : 0;
}

/** Before or behind the item at that time, whichever end is nearer. What takes no time is passed over. */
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
