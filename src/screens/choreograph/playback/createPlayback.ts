import { createStore } from "zustand/vanilla";

import type { createMedia, Media } from "@/platform/media";
import { type Clip, createPlaylist, type Playlist } from "@/content/player/createPlaylist";

import { choreographPlaybackLog as log } from "./playbackLog";

export type PlaybackState = {
  /** In seconds. */
  time: number;
  isPlaying: boolean;
  /** Playback has reached the end. The next one starts from the beginning. */
  isEnded: boolean;
};

type Callbacks = {
  onFilmLength?(clip: Clip, seconds: number): void;
  onBroken?(track: "music" | "actions", clip: Clip): void;
};

const TICK_MS = 40;
const TIMEOUT_MS = 10_000;
/** In seconds. This close to the end, playback starts from the beginning. */
const NEAR_END = 0.12;
/** In milliseconds. If the film does not move for this long, it is waiting for data. */
const STILL_MS = 120;
/**
 * In seconds. Music that is off by more than this jumps to the right position. Smaller differences are corrected with
 * the speed, which nobody hears.
 */
const FAR = 0.25;
/** In seconds. The music stays this far behind the film, because sound that comes before its picture is annoying. */
const BEHIND = 0.02;

/**
 * Plays both tracks in sync. The films determine the time, and the music follows them. Without films, the music
 * determines the time.
 */
export function createPlayback<Player extends Media = ReturnType<typeof createMedia>>(
  createPlayer: () => Player,
  { onFilmLength = () => {}, onBroken = () => {} }: Callbacks = {},
) {
  const store = createStore<PlaybackState>(() => ({ time: 0, isPlaying: false, isEnded: false }));
  const pairOf = (prepare: (player: Player) => void) => {
    const pair = [createPlayer(), createPlayer()] as const;
    pair.forEach((player) => {
      player.mix();
      prepare(player);
    });
    return pair;
  };

  const films: Playlist<Player> = createPlaylist(
    pairOf((player) => player.mute()),
    {
      onEnd: () => finish("handleVideoPlayToEnd"),
      onNext: (index) => log("media3.itemTransition", { index }),
      onLoad: (clip, seconds) => seconds > 0 && onFilmLength(clip, seconds),
      headStart: 0.05,
      timeoutMs: TIMEOUT_MS,
      onBroken: (clip) => {
        log("media3.playerError", { id: clip.id });
        onBroken("actions", clip);
      },
    },
  );
  const songs: Playlist<Player> = createPlaylist(
    pairOf(() => {}),
    {
      onEnd: () => leader() === songs && finish("audio.segmentEnd"),
      timeoutMs: TIMEOUT_MS,
      onBroken: (clip) => {
        log("audio.loadFailed", { id: clip.id });
        onBroken("music", clip);
      },
      follow: () => (leader() === films ? films.getTime() : undefined),
    },
  );
  /** The track that determines the time. Playback ends with it, even if the music is longer. */
  const leader = () => (films.getTotal() > 0 ? films : songs);
  const getTotal = () => Math.max(films.getTotal(), songs.getTotal());

  let ticking: ReturnType<typeof setInterval>;
  let filmTime = 0;
  let movedAt = 0;

  function tick() {
    const now = leader().getTime();
    if (now > store.getState().time) store.setState({ time: now });
    if (leader() === films) syncMusic(now);
  }

  /**
   * Starts the music with the film, pauses it while the film waits for data, and adjusts its speed to keep it in sync.
   */
  function syncMusic(now: number) {
    const isMoving = now > filmTime;
    filmTime = now;
    if (isMoving) movedAt = performance.now();
    const isWaiting = performance.now() - movedAt > STILL_MS;
    const isOver = now >= songs.getTotal();
    if (isWaiting || isOver) return songs.isPlaying() && songs.pause();
    if (!songs.isPlaying()) return isMoving && songs.play(now);
    const ahead = songs.getTime() - now;
    if (Math.abs(ahead) > FAR) return songs.seek(now);
    const off = ahead + BEHIND;
    const change = Math.abs(off) < 0.012 ? 0 : Math.min(Math.max(off * 1.5, -0.12), 0.12);
    songs.setRate(1 - Math.round(change * 100) / 100);
  }

  function halt(time: number, isEnded: boolean) {
    clearInterval(ticking);
    films.pause();
    songs.pause();
    store.setState({ time, isPlaying: false, isEnded });
  }
  function finish(event: string) {
    if (!store.getState().isPlaying) return;
    log(event, { totalDuration: getTotal() });
    halt(leader().getTotal(), true);
  }
  const pause = () => store.getState().isPlaying && halt(leader().getTime(), false);

  function play() {
    const end = leader().getTotal();
    if (end === 0) return;
    const { time, isEnded } = store.getState();
    const from = isEnded || time >= end - NEAR_END ? 0 : time;
    store.setState({ time: from, isPlaying: true, isEnded: false });
    filmTime = from;
    movedAt = performance.now();
    songs.seek(from);
    leader().play(from);
    clearInterval(ticking);
    ticking = setInterval(tick, TICK_MS);
  }

  return {
    store,
    films,
    play,
    pause,
    togglePlay: () => (store.getState().isPlaying ? pause() : play()),
    /** Called when the user moves the timeline. The playback must be paused. */
    seek(time: number) {
      const to = Math.min(Math.max(time, 0), getTotal());
      store.setState({ time: to, isEnded: false });
      films.seek(to);
      songs.seek(to);
    },
    /** Replaces the clips on both tracks. A clip that is playing continues if it is still there. */
    setTracks(filmClips: Clip[], songClips: Clip[]) {
      const { time, isPlaying } = store.getState();
      films.setClips(filmClips, time);
      songs.setClips(songClips, time);
      log("masterClock", { master: leader() === films ? "video" : "audio", total: getTotal() });
      const end = isPlaying ? leader().getTotal() : getTotal();
      if (time > end || end === 0) return halt(end, false);
      store.setState({ isEnded: false });
      // The time may now be determined by the other track.
      if (isPlaying && !leader().isPlaying()) leader().play(time);
    },
    release() {
      clearInterval(ticking);
      // A screen that unmounts also calls `pause`, which must not use the players after their release.
      store.setState({ isPlaying: false });
      films.release();
      songs.release();
    },
  };
}

export type Playback = ReturnType<typeof createPlayback<ReturnType<typeof createMedia>>>;
