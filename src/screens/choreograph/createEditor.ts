import { ownerNow } from "@/content/ownerNow";
import { createPlayer } from "@/content/player/createPlayer";
import type { Clip } from "@/content/player/clipPlayer";
import { formatClock } from "@/content/works/durations";
import { createMedia } from "@/platform/media";

import { measureSongs } from "./music/measureSongs";
import { choreographPlaybackLog as log } from "./playback/playbackLog";
import { createAddressRenewal } from "./tracks/createAddressRenewal";
import { createTracks, type TracksState } from "./tracks/createTracks";
import {
  type ActionTrackItem,
  getActionSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type MusicItem,
} from "./tracks/track";

const videoOf = (item: ActionTrackItem): Clip => ({ id: item.id, uri: item.videoUri, length: getActionSeconds(item) });
const songOf = (item: MusicItem): Clip => ({
  id: item.id,
  uri: item.uri,
  from: getMusicClipStartSeconds(item),
  length: getMusicClipLengthSeconds(item),
});

/**
 * The unsaved tracks of an editor that was closed without a question, because the login had ended or the robot had to be
 * connected again. They are restored when the same user opens the same work next. `key` identifies the user and the
 * work.
 */
let unsaved: { key: string; state: TracksState } | undefined;

/**
 * The content of the editor, and its player. Both exist as long as the editor's screen. `workName` is the stored work for
 * which the screen was opened, or "".
 */
export function createEditor(workName = "") {
  const controller = new AbortController();
  const key = `${ownerNow().userId} ${workName}`;
  const tracks = createTracks();
  const renew = createAddressRenewal(tracks, controller);
  const players = { videos: [createMedia(), createMedia()], songs: [createMedia(), createMedia()] } as const;
  for (const player of [...players.videos, ...players.songs]) player.mix();
  for (const player of players.videos) player.mute();
  const playback = createPlayer(players, {
    endMargin: 0.12,
    headStart: 0.05,
    timeoutMs: 10_000,
    onNext: (index) => log("media3.itemTransition", { index }),
    onEnd: (track, total) => log(track === "videos" ? "handleVideoPlayToEnd" : "audio.segmentEnd", { total }),
    // The length from the library or from an older app may be wrong by seconds, so the clip gets the length of its file.
    // During playback, the length stays: otherwise, the clips after it would jump on the timeline.
    onVideoLength({ id }, seconds) {
      const duration = formatClock(seconds);
      const item = tracks.store.getState().actions.find((action) => action.id === id);
      if (!playback.store.getState().isPlaying && item && item.duration !== duration)
        tracks.correctAction(id, { duration });
    },
    onBroken(track, { id }) {
      log(track === "videos" ? "media3.playerError" : "audio.loadFailed", { id });
      void renew(track === "videos" ? "actions" : "music", id);
    },
  });

  function loadIntoPlayer({ music, actions }: TracksState) {
    log("masterClock", { master: actions.length > 0 ? "video" : "audio" });
    playback.setTracks(actions.map(videoOf), music.map(songOf));
  }
  const endWatch = tracks.store.subscribe((state, before) => {
    if (state.music !== before.music || state.actions !== before.actions) loadIntoPlayer(state);
    if (state.music !== before.music) measureSongs(state.music, tracks.correctMusic);
  });

  if (unsaved?.key === key) tracks.store.setState(unsaved.state);

  return {
    tracks,
    playback,
    /** Call this when the user gives up the changes. Otherwise, `release` keeps them for later. */
    discard: tracks.markStored,
    release() {
      if (tracks.hasUnsavedChanges()) unsaved = { key, state: tracks.store.getState() };
      else if (unsaved?.key === key) unsaved = undefined;
      controller.abort();
      endWatch();
      playback.release();
    },
  };
}

export type Editor = ReturnType<typeof createEditor>;
