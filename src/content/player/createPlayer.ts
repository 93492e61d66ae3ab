import { createStore } from "zustand/vanilla";

import type { createMedia, Media } from "@/platform/media";

import type { Clip } from "./clipPlayer";
import { createPlaylist, type Playlist } from "./createPlaylist";

/** What the user sees. Times are in seconds. */
export type PlayerState = {
  time: number;
  /** The length of the whole track. 0 if unknown. */
  total: number;
  isPlaying: boolean;
  /** True while the video should play, but stands still, for example because data is missing. */
  isWaiting: boolean;
  /** True once the first clip has loaded, or has failed to load. */
  isReady: boolean;
};

export type Track = "videos" | "songs";

type PlayerOptions = {
  /** In seconds. Pressing play this close to the end starts from the beginning. */
  endMargin?: number;
  /** In milliseconds. If the picture stands still for this long, it counts as waiting. */
  stallMs?: number;
  /**
   * In seconds: how early the next video is started, because players start with a delay. Only for muted videos, since
   * the early sound would be heard.
   */
  headStart?: number;
  /** In milliseconds. A clip that takes longer to load counts as broken. */
  timeoutMs?: number;
  onNext?(index: number): void;
  /** Called when the videos have ended, or the songs if there are no videos. `total`: the length in seconds. */
  onEnd?(track: Track, total: number): void;
  onVideoLength?(video: Clip, seconds: number): void;
  onBroken?(track: Track, clip: Clip): void;
};

const TICK_MS = 40;
/** If the video does not move for this long, the music pauses. */
const STILL_MS = 120;
/** While a finger drags the seek bar, the music pauses. The music continues when the finger rests for this long. */
const RESTING_MS = 100;
/** In seconds. Players report their time inexactly. While playing, a step back that is smaller than this is ignored. */
const STEP_BACK = 0.5;
/**
 * In seconds. Music that is off by more than this jumps to the right position. Smaller differences are corrected with
 * the speed, which nobody hears.
 */
const FAR = 0.3;
/** In seconds. The music stays this far behind the video, because sound that comes before its picture is annoying. */
const BEHIND = 0.02;

/** The speed that gets the music back in sync. `ahead`: how far the music is ahead of the video, in seconds. */
function speedFor(ahead: number) {
  const off = ahead + BEHIND;
  const change = Math.abs(off) < 0.012 ? 0 : Math.min(Math.max(off * 1.5, -0.12), 0.12);
  return 1 - Math.round(change * 100) / 100;
}

/**
 * Plays videos with music in sync. The videos determine the time, and the music follows them. Without videos, the music
 * determines the time. A track needs two players if its clips have to follow each other without a pause.
 */
export function createPlayer<AnyMedia extends Media = ReturnType<typeof createMedia>>(
  players: Record<Track, readonly [AnyMedia, AnyMedia?]>,
  {
    endMargin = 0.05,
    stallMs = 300,
    headStart,
    timeoutMs,
    onNext,
    onEnd = () => {},
    onVideoLength = () => {},
    onBroken = () => {},
  }: PlayerOptions = {},
) {
  const store = createStore<PlayerState>(() => ({
    time: 0,
    total: 0,
    isPlaying: false,
    isWaiting: false,
    isReady: false,
  }));

  const optionsFor = (track: Track) => ({
    timeoutMs,
    onEnd() {
      if (leader() !== tracks[track]) return;
      const total = leader().getTotal();
      stop(total);
      onEnd(track, total);
    },
    onLoad(clip: Clip, seconds: number) {
      update();
      if (track === "videos" && seconds > 0) onVideoLength(clip, seconds);
    },
    onBroken(clip: Clip) {
      update();
      onBroken(track, clip);
    },
  });
  const videos: Playlist<AnyMedia> = createPlaylist(players.videos, { ...optionsFor("videos"), headStart, onNext });
  const songs: Playlist<AnyMedia> = createPlaylist(players.songs, {
    ...optionsFor("songs"),
    getLeaderTime: () => (leader() === videos ? videos.getTime() : undefined),
  });
  const tracks = { videos, songs };
  /** The track that determines the time. Playback ends with this track, even if the music is longer. */
  const leader = () => (videos.isEmpty() ? songs : videos);
  const getTotal = () => Math.max(videos.getTotal(), songs.getTotal());

  /** The timer that calls `tick`. It runs from `start` to `halt`, also while the video waits for data. */
  let ticking: ReturnType<typeof setInterval> | undefined;
  /** The position of the leading track at the previous tick, in seconds. */
  let previousTime = 0;
  /** The time of the latest tick at which the leading track had moved. */
  let movedAt = 0;
  /** Until this time, the music does not start: a finger has just dragged the seek bar. */
  let silentUntil = 0;

  function update(changes: Partial<PlayerState> = {}) {
    const before = store.getState();
    const next = { ...before, total: leader().getTotal(), ...changes };
    next.isReady ||= !leader().isLoading();
    next.isWaiting = next.isPlaying && (next.isWaiting || !next.isReady);
    if (Object.entries(next).some(([key, value]) => value !== before[key as keyof PlayerState])) store.setState(next);
  }

  function tick() {
    const now = leader().getTime();
    const isMoving = now > previousTime;
    previousTime = now;
    if (isMoving) movedAt = performance.now();
    const stillMs = performance.now() - movedAt;
    const obstacle = leader().getObstacle();
    const { time, total } = store.getState();
    update({
      time: now < time && now > time - STEP_BACK ? time : Math.min(now, total || now),
      isPlaying: obstacle !== "system",
      isWaiting: obstacle === "data" || stillMs >= stallMs,
    });
    if (leader() === videos) syncMusic(now, isMoving, stillMs > STILL_MS);
  }

  /** Starts the music with the video, and pauses it while the video stands still. */
  function syncMusic(now: number, isMoving: boolean, isStill: boolean) {
    if (isStill || now >= songs.getTotal()) return songs.isPlaying() && songs.pause();
    if (!songs.isPlaying()) return isMoving && performance.now() > silentUntil && songs.play(now);
    const ahead = songs.getTime() - now;
    if (Math.abs(ahead) > FAR) songs.seek(now);
    else songs.setRate(speedFor(ahead));
  }

  function halt() {
    clearInterval(ticking);
    ticking = undefined;
    videos.pause();
    songs.pause();
  }
  function stop(time: number) {
    halt();
    update({ time, isPlaying: false });
  }
  function start(time: number) {
    previousTime = time;
    movedAt = performance.now();
    silentUntil = 0;
    // The music starts as soon as the video moves.
    songs.pause();
    songs.seek(time);
    update({ time, isPlaying: true, isWaiting: false });
    leader().play(time);
    clearInterval(ticking);
    ticking = setInterval(tick, TICK_MS);
  }
  function play() {
    if (leader().isEmpty()) return;
    const { time } = store.getState();
    const end = leader().getTotal();
    start(end > 0 && time >= end - endMargin ? 0 : time);
  }
  /** Also ends playback that the system has interrupted: otherwise it would continue unseen after a phone call. */
  function pause() {
    if (ticking || store.getState().isPlaying) stop(leader().getTime());
  }
  function seek(time: number) {
    const total = getTotal();
    if (total === 0) return;
    const to = Math.min(Math.max(time, 0), total);
    if (store.getState().isPlaying) return start(to);
    halt();
    videos.seek(to);
    songs.seek(to);
    update({ time: to });
  }

  return {
    store,
    videos,
    play,
    pause,
    togglePlay: () => (store.getState().isPlaying ? pause() : play()),
    seek,
    /** Call this while a finger drags the seek bar. The picture follows the finger within the current video. */
    seekLive(time: number) {
      if (!videos.shows(time)) return;
      songs.pause();
      videos.seek(time);
      previousTime = time;
      silentUntil = performance.now() + RESTING_MS;
      update({ time });
    },
    /**
     * Call this when a finger touches the seek bar. Everything stands still until `playFrom`, or until `letGo` if the
     * system cancels the touch.
     */
    freeze(time: number) {
      halt();
      update({ time, isWaiting: false });
    },
    letGo() {
      const time = leader().getTime();
      if (store.getState().isPlaying) start(time);
      else update({ time });
    },
    /** Call this when the finger is lifted from the seek bar. */
    playFrom(time: number) {
      if (time < getTotal() - endMargin) return start(time);
      update({ isPlaying: false });
      seek(time);
    },
    /**
     * Replaces the clips on both tracks. A clip that is playing continues if it is still there. `declaredTotal` is for
     * videos of unknown length.
     */
    setTracks(videoClips: Clip[], songClips: Clip[], declaredTotal = 0) {
      const { time, isPlaying } = store.getState();
      const exactTime = ticking ? leader().getTime() : time;
      videos.setClips(videoClips, exactTime, declaredTotal);
      songs.setClips(songClips, exactTime);
      if (leader().isEmpty()) return stop(0);
      const end = isPlaying ? leader().getTotal() : getTotal();
      if (end > 0 && time > end) return stop(end);
      update();
      // If the new clips make the other track determine the time, that track has to start.
      if (ticking && !leader().isPlaying()) leader().play(time);
    },
    release() {
      clearInterval(ticking);
      ticking = undefined;
      // A screen that unmounts also calls `pause`, which must not use the players after their release.
      store.setState({ isPlaying: false });
      videos.release();
      songs.release();
    },
  };
}

export type Player = ReturnType<typeof createPlayer<ReturnType<typeof createMedia>>>;
