import limit from "p-limit";

import { addressOf, fetchStoredText, type StoredFiles } from "../storedFiles";
import { readMaterialList, SOURCE_MATERIAL_FILE } from "./sourceMaterial";
import type { MusicClip, WorkItem } from "./WorkItem";

/** With hundreds of requests at once, some would time out before their turn. */
const withinLimit = limit(6);

/** The text of the file that describes a stored work. "" if there is none, or if it cannot be loaded. */
export async function readDescription(files: StoredFiles, signal?: AbortSignal) {
  const address = addressOf(files, SOURCE_MATERIAL_FILE);
  return address ? withinLimit(() => fetchStoredText(address, signal)).catch(() => "") : "";
}

/** The videos and the music that a description names. If the description names no video, `video` is used. */
export function materialIn(text: string, files: StoredFiles, video = "") {
  const videos = readMaterialList(text, "video").flatMap(({ file }) => addressOf(files, String(file)) ?? []);
  const clips = readMaterialList(text, "audio").flatMap((entry) => musicClipOf(entry, files) ?? []);
  return {
    videoUri: videos[0] ?? video,
    videoUriList: videos.length > 1 ? videos : undefined,
    musicClips: clips.length > 0 ? clips : undefined,
  };
}

/** The work, with the videos and the music that its description names. */
export function withDescription({ undescribedFiles = {}, ...work }: WorkItem, text: string): WorkItem {
  return { ...work, ...materialIn(text, undescribedFiles, work.videoUri) };
}

const secondsIn = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? Math.max(value, 0) : 0);

/** The part of a sound file that an entry of the audio track plays. */
export function clipIn(entry: Record<string, unknown>) {
  const clipStart = secondsIn(entry.clipStartSec);
  const end = secondsIn(entry.clipEndSec);
  return { clipStart, clipEnd: end > clipStart ? end : clipStart + secondsIn(entry.timelineDurationSec) };
}
function musicClipOf(entry: Record<string, unknown>, files: StoredFiles): MusicClip | undefined {
  const uri = addressOf(files, String(entry.file));
  const clip = clipIn(entry);
  return uri && clip.clipEnd > clip.clipStart ? { uri, ...clip } : undefined;
}
