import { createFileLookup } from "./createFileLookup";
import type { Tracks } from "./createTracks";
import type { TrackLists } from "./track";

/** In milliseconds. For each clip, a new address is looked up at most once in this time. */
const RENEWAL_MS = 60_000;

/**
 * Returns a function that gives a clip its current address. Call it when a clip cannot be played, because addresses
 * expire while the editor is open.
 */
export function createAddressRenewal(tracks: Tracks, { signal }: { signal: AbortSignal }) {
  const renewedAt = new Map<string, number>();
  return async (track: keyof TrackLists, id: string) => {
    const item = tracks.store.getState()[track].find((other) => other.id === id);
    if (!item?.origin || performance.now() - (renewedAt.get(id) ?? -Infinity) < RENEWAL_MS) return;
    renewedAt.set(id, performance.now());
    const uri = await createFileLookup({ signal })
      .find(item.origin)
      .catch(() => undefined);
    if (!uri || signal.aborted) return;
    if (track === "music") tracks.correctMusic(id, { uri });
    else tracks.correctAction(id, { videoUri: uri });
  };
}
