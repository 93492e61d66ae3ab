import { readFileSync } from "node:fs";
import { extname } from "node:path";

import type { StoredFile } from "./storage";

const types: Record<string, string> = {
  ".mp4": "video/mp4",
  ".mp3": "audio/mpeg",
  ".webp": "image/webp",
  ".txt": "text/plain",
  ".csv": "text/csv",
};

/** A video, song or poster in `simulator/media/`. `npm run media` makes these files. */
export const mediaFile = (path: string): StoredFile => ({
  type: types[extname(path)]!,
  read: () => readFileSync(`simulator/media/${path}`),
});

export const textFile = (name: string, text: string): StoredFile => ({
  type: types[extname(name)]!,
  read: () => Buffer.from(text),
});
