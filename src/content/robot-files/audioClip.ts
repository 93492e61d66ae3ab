import { ffmpeg } from "@/platform/ffmpeg";
import { files } from "@/platform/files";

import type { LocalSound } from "./copySounds";
import { EXTENSION, extensionOf } from "./soundFiles";

const folder = () => `${files.cacheFolder}choreograph-audio-clips/`;

/** In seconds. A song is not cut if less than this would be removed. */
const SHORTEST_CUT = 0.05;

/** The part of a song that remains after cutting, in seconds. */
export type Cut = { start: number; end: number };
/** In seconds. `length` is the length of the whole file, if it is known. */
type Clip = { clipStart: number; clipEnd: number; length?: number };

/** The part of a file that is played. Undefined if this is the whole file, which then does not have to be cut. */
export function cutOf({ clipStart: start, clipEnd: end, length = 0 }: Clip): Cut | undefined {
  const isCut = end > start && (start > SHORTEST_CUT || (length > 0 && end < length - SHORTEST_CUT));
  return isCut ? { start, end } : undefined;
}

type Range = { inputUri: string; clipStartSec: number; clipEndSec: number };

/** Copies a part of a local sound file to a new file, without encoding it again. */
export async function clipAudioToLocalFile({ inputUri, clipStartSec, clipEndSec }: Range): Promise<LocalSound> {
  const start = Math.max(0, clipStartSec);
  const length = clipEndSec - start;
  if (!(length > 0)) throw new Error("invalid audio clip range");
  await files.makeFolder(folder()).catch(() => {});
  const ending = extensionOf(inputUri) ?? ".mp3";
  const localUri = `${folder()}clip-${Date.now()}-${Math.random().toString(36).slice(2, 10)}${ending}`;
  const dispose = () => files.remove(localUri).catch(() => {});
  const cut = ["-ss", start.toFixed(3), "-i", inputUri, "-t", length.toFixed(3)];
  try {
    await ffmpeg.run(["-y", ...cut, "-vn", "-c", "copy", "-avoid_negative_ts", "make_zero", localUri]);
  } catch (error) {
    // The user sees the message below. The one from ffmpeg can be pages long.
    console.warn("[choreograph] ffmpeg could not cut the song", error);
    await dispose();
    throw new Error("audio clip failed");
  }
  return { localUri, dispose };
}

/** "song.mp3" from 12.4 s to 30.6 s is "song_12s-31s.mp3". */
export function buildClippedAudioDisplayName(name: string, start: number, end: number) {
  const full = name.trim() || "audio";
  const ending = EXTENSION.exec(full)?.[0] ?? "";
  const seconds = [start, end].map((time) => `${Math.max(0, Math.round(time))}s`).join("-");
  return `${full.slice(0, full.length - ending.length)}_${seconds}${ending}`;
}
