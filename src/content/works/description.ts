import limit from "p-limit";

import { addressOf, fetchStoredText, type StoredFiles } from "../storedFiles";
import { readMaterialList, SOURCE_MATERIAL_FILE } from "./sourceMaterial";
import type { MusicClip, WorkItem } from "./WorkItem";

/** What names the films and the music of a stored work. */
export type Description = {
  files: StoredFiles;
  /** Whose work it is, and when it was last changed: what was read of it holds that long. Only addresses are new. */
  version?: string;
};

const known = new Map<string, string>();
/** Of hundreds at once, the last would wait in line until they have timed out. */
const inTurn = limit(6);

/** Its text; "" when there is none, or it cannot be had. */
export async function readDescription({ files, version }: Description, signal?: AbortSignal) {
  const kept = version && known.get(version);
  if (kept) return kept;
  const address = addressOf(files, SOURCE_MATERIAL_FILE);
  const text = address ? await inTurn(() => fetchStoredText(address, signal)).catch(() => "") : "";
  if (version && text) known.set(version, text);
  return text;
}

/** The films and the music that a description names, where they lie by now. */
export function materialIn(text: string, files: StoredFiles) {
  const films = readMaterialList(text, "video").flatMap(({ file }) => addressOf(files, String(file)) ?? []);
  const clips = readMaterialList(text, "audio").flatMap((entry) => clipOf(entry, files) ?? []);
  return { films, musicClips: clips.length > 0 ? clips : undefined };
}

/** The work as its description shows it. */
export function describedBy(text: string, work: WorkItem): WorkItem {
  const { films, musicClips } = materialIn(text, work.description?.files ?? {});
  const videoUriList = films.length > 1 ? films : undefined;
  return { ...work, videoUri: films[0] ?? work.videoUri, videoUriList, musicClips, description: undefined };
}

const secondsIn = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? Math.max(value, 0) : 0);

/** Which part of its file a song of a description plays. */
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
