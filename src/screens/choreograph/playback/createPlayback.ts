import { createStore } from "zustand/vanilla";

import type { createMedia, Media } from "@/platform/media";
import { type Clip, createPlaylist, type Playlist } from "@/platform/playlist";

import { choreographPlaybackLog as log } from "./playbackLog";

export type PlaybackState = {
  /** Seconds. */
  time: number;
  isPlaying: boolean;
  /** It has come to its end: the next play begins anew. */
  isEnded: boolean;
};

type Told = {
  onFilmLength?(clip: Clip, seconds: number): void;
  onBroken?(track: "music" | "actions", clip: Clip): void;
};

const TICK_MS = 40;
/** Nearer to the end, a play begins anew. */
const NEAR_END = 0.12;
/** A film that stands for that long waits for its file. */
const STILL_MS = 120;
/** Music that is further off is set anew; else it catches up unheard. */
const FAR = 0.25;
/** The picture of a beat may be early, its sound may not. */
const BEHIND = 0.02;

/** Both tracks under one clock: the films tell the time and the music keeps step; without films, the music tells it. */
export function createPlayback<Player extends Media = ReturnType<typeof createMedia>>(
  createPlayer: () => Player,
  { onFilmLength, onBroken = () => {} }: Told = {},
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
      onLength: onFilmLength,
      headStart: 0.05,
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
      onBroken: (clip) => {
        log("audio.loadFailed", { id: clip.id });
        onBroken("music", clip);
      },
      follow: () => (leader() === films ? films.getTime() : undefined),
    },
  );
  /** The track that tells the time. Playback ends with it, however long the music is. */
  const leader = () => (films.getTotal() > 0 ? films : songs);
  const getTotal = () => Math.max(films.getTotal(), songs.getTotal());

  let ticking: ReturnType<typeof setInterval>;
  let filmTime = 0;
  let movedAt = 0;

  function tick() {
    const now = leader().getTime();
    if (now > store.getState().time) store.setState({ time: now });
    if (leader() === films) keepStep(now);
  }

  /** The music begins with the picture, waits while that waits, and goes a little faster or slower to stay with it. */
  function keepStep(now: number) {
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
    /** By hand: what plays has been paused before. */
    seek(time: number) {
      const to = Math.min(Math.max(time, 0), getTotal());
      store.setState({ time: to, isEnded: false });
      films.seek(to);
      songs.seek(to);
    },
    /** What goes on plays on. */
    setTracks(filmClips: Clip[], songClips: Clip[]) {
      const { time, isPlaying } = store.getState();
      films.setClips(filmClips, time);
      songs.setClips(songClips, time);
      log("masterClock", { master: leader() === films ? "video" : "audio", total: getTotal() });
      const end = isPlaying ? leader().getTotal() : getTotal();
      if (time > end || end === 0) return halt(end, false);
      store.setState({ isEnded: false });
      // The other track may lead by now.
      if (isPlaying && !leader().isPlaying()) leader().play(time);
    },
    release() {
      clearInterval(ticking);
      // A screen that goes away pauses, too: no player may be touched any more by then.
      store.setState({ isPlaying: false });
      films.release();
      songs.release();
    },
  };
}

export type Playback = ReturnType<typeof createPlayback<ReturnType<typeof createMedia>>>;
