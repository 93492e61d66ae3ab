import limit from "p-limit";

import { addressOf, fetchStoredText, type StoredFiles } from "../storedFiles";
import { readMaterialList, SOURCE_MATERIAL_FILE } from "./sourceMaterial";
import type { MusicClip, WorkItem } from "./WorkItem";

/** Leads to the file that names the videos and the music of a stored work. */
export type Description = {
  files: StoredFiles;
  /**
   * The owner, the name and the latest change of the work. As long as they stay the same, the text is read only once.
   * Only the addresses of the files change.
   */
  version?: string;
};

const known = new Map<string, string>();
/** With hundreds of requests at once, some would time out before their turn. */
const withinLimit = limit(6);

/** The text of the description. "" if there is none, or if it cannot be loaded. */
export async function readDescription({ files, version }: Description, signal?: AbortSignal) {
  const kept = version && known.get(version);
  if (kept) return kept;
  const address = addressOf(files, SOURCE_MATERIAL_FILE);
  const text = address ? await withinLimit(() => fetchStoredText(address, signal)).catch(() => "") : "";
  if (version && text) known.set(version, text);
  return text;
}

/** The videos and the music that a description names, with their current addresses. */
export function materialIn(text: string, files: StoredFiles) {
  const videos = readMaterialList(text, "video").flatMap(({ file }) => addressOf(files, String(file)) ?? []);
  const clips = readMaterialList(text, "audio").flatMap((entry) => clipOf(entry, files) ?? []);
  return { videos, musicClips: clips.length > 0 ? clips : undefined };
}

/** The work, with the videos and the music that its description names. */
export function withDescription(work: WorkItem, text: string): WorkItem {
  const { videos, musicClips } = materialIn(text, work.description?.files ?? {});
  const videoUriList = videos.length > 1 ? videos : undefined;
  return { ...work, videoUri: videos[0] ?? work.videoUri, videoUriList, musicClips, description: undefined };
}

const secondsIn = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? Math.max(value, 0) : 0);

/** The part of its file that a song plays. */
export function clipIn(entry: Record<string, unknown>) {
  const clipStart = secondsIn(entry.clipStartSec);
  const end = secondsIn(entry.clipEndSec);
  return { clipStart, clipEnd: end > clipStart ? end : clipStart + secondsIn(entry.timelineDurationSec) };
}
function clipOf(entry: Record<string, unknown>, files: StoredFiles): MusicClip | undefined {
  const uri = addressOf(files, String(entry.file));
  const clip = clipIn(entry);
  return uri && clip.clipEnd > clip.clipStart ? { uri, ...clip } : undefined;
}
