import { probeVideoDurationSeconds } from "@/content/works/measureVideo";

import type { MusicItem } from "../tracks/track";

const measuring = new Set<string>();

/** Measures the songs whose length is not known. */
export function measureSongs(songs: MusicItem[], tell: (id: string, lengths: Partial<MusicItem>) => void) {
  for (const { id, uri, duration = 0, sourceDuration, clipStart = 0, clipEnd } of songs) {
    if (duration > 0 || sourceDuration || measuring.has(id)) continue;
    measuring.add(id);
    void probeVideoDurationSeconds(uri).then((length) => {
      measuring.delete(id);
      if (!length) return;
      const end = clipEnd ?? length;
      tell(id, { sourceDuration: length, duration: Math.max(0, end - clipStart), clipStart, clipEnd: end });
    });
  }
}
