import { ownerNow } from "@/content/ownerNow";
import { formatClock } from "@/content/works/durations";
import { createMedia } from "@/platform/media";
import type { Clip } from "@/platform/playlist";

import { measureSongs } from "./music/measureSongs";
import { createPlayback } from "./playback/createPlayback";
import { createAddresses } from "./tracks/addresses";
import { createTracks, type TracksState } from "./tracks/createTracks";
import {
  type ActionTrackItem,
  getActionSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type MusicItem,
} from "./tracks/track";

const filmOf = (item: ActionTrackItem): Clip => ({ id: item.id, uri: item.videoUri, length: getActionSeconds(item) });
const songOf = (item: MusicItem): Clip => ({
  id: item.id,
  uri: item.uri,
  from: getMusicClipStartSeconds(item),
  length: getMusicClipLengthSeconds(item),
});

/** A refused address is looked up so often at most, for each clip. */
const RENEWAL_MS = 60_000;

/**
 * What its user has neither stored nor given up: the end of a login, or a robot that had to be joined anew, has closed the
 * editor. It is there again at the next opening.
 */
let cutOff: { key: string; state: TracksState } | undefined;

/** What is being built, and what plays it. It lives with its screen, which may be opened for a stored work. */
export function createEditor(workName?: string) {
  const life = new AbortController();
  const { userId, robotType } = ownerNow();
  const key = [userId, robotType, workName].join();
  const tracks = createTracks();
  const playback = createPlayback(createMedia, {
    // What the maker or an older app has told may differ from the film by seconds.
    onFilmLength({ id }, seconds) {
      const duration = formatClock(seconds);
      const item = tracks.store.getState().actions.find((action) => action.id === id);
      if (!playback.store.getState().isPlaying && item && item.duration !== duration)
        tracks.changeAction(id, { duration });
    },
    onBroken: (track, { id }) => void renew(track, id),
  });

  const renewedAt = new Map<string, number>();
  async function renew(track: "music" | "actions", id: string) {
    const item = tracks.store.getState()[track].find((other) => other.id === id);
    if (!item?.origin || performance.now() - (renewedAt.get(id) ?? -Infinity) < RENEWAL_MS) return;
    renewedAt.set(id, performance.now());
    const uri = await createAddresses(life)
      .find(item.origin)
      .catch(() => undefined);
    if (!uri || life.signal.aborted) return;
    if (track === "music") tracks.changeMusic(id, { uri });
    else tracks.changeAction(id, { videoUri: uri });
  }

  const play = ({ music, actions }: TracksState) => playback.setTracks(actions.map(filmOf), music.map(songOf));
  const endWatch = tracks.store.subscribe((state, before) => {
    if (state.music !== before.music || state.actions !== before.actions) play(state);
    if (state.music !== before.music) measureSongs(state.music, tracks.changeMusic);
  });

  if (cutOff?.key === key) tracks.store.setState(cutOff.state);

  const additions = new Set<Promise<void>>();

  return {
    tracks,
    playback,
    /** Something comes onto the tracks, once it is ready. */
    noteAddition(addition: Promise<void>) {
      additions.add(addition);
      return addition.finally(() => additions.delete(addition));
    },
    /** What the user has added by now belongs to what is stored next. */
    untilAdded: () => Promise.all(additions),
    release() {
      if (tracks.hasUnsavedChanges()) cutOff = { key, state: tracks.store.getState() };
      else if (cutOff?.key === key) cutOff = undefined;
      life.abort();
      endWatch();
      playback.release();
    },
  };
}

export type Editor = ReturnType<typeof createEditor>;
