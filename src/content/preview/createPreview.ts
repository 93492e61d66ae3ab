import { createStore } from "zustand/vanilla";

import type { Media, MediaSource } from "@/platform/media";

import { parseMmSs } from "../works/durations";
import { buildPlaylist, type Film, findClip } from "./buildPlaylist";

/** In seconds. This close to its end, a film has nothing more to show. */
const AT_END = 0.05;
/** If a new address takes longer than this, the film stays paused: the user no longer expects it to continue. */
const RESUMING_MS = 10_000;
/** How often the state of the player is read. */
const POLL_MS = 100;
/** How long a player may take to react to `play` or `pause`. */
const SETTLING_MS = 300;
/** In seconds. This close to the end of a clip, a player may stop by itself. */
const ENDING = 0.25;
/** In seconds. With less data than this left to play, a film waits for more. */
const LEAST_DATA = 0.05;

/** What the user sees. Times are in seconds from the start of the first clip: the clips of a work play as one film. */
type PreviewState = {
  time: number;
  total: number;
  isPlaying: boolean;
  /** The film waits for data, and the picture stands still. */
  isWaiting: boolean;
  /** The first clip has loaded, or could not be loaded. */
  isReady: boolean;
};

export type PlayerOptions = {
  /** At its end, the film shows its last picture, not its first one. */
  staysAtEnd?: boolean;
  /** In seconds, with `staysAtEnd`. Pressing play this close to the end restarts the film. */
  endMargin?: number;
  /** If the picture stands still for this long, the film counts as waiting. */
  stallMs?: number;
};

/** Plays the clips of one work as one film. Call `watch` for as long as the film is shown. */
export function createPreview(media: Media, options: PlayerOptions = {}) {
  const { staysAtEnd = false, endMargin = AT_END, stallMs = 300 } = options;
  const store = createStore<PreviewState>(() => ({
    time: 0,
    total: 0,
    isPlaying: false,
    isWaiting: false,
    isReady: false,
  }));
  let key = "";
  let clips = buildPlaylist();
  /** The address from which the current clip was loaded. */
  let loaded: MediaSource | undefined;
  /** The clips are not known until the work's description has been read. The user can already press play. */
  let isOpening = false;
  let declaredTotal = 0;
  let lengths: (number | undefined)[] = [];
  let current = 0;
  /** Where the current clip begins on the timeline. */
  let offset = 0;
  /** The position in the current clip at which the film will continue, while the clip is loading or has failed. */
  let pendingPosition: number | undefined;
  let isBroken = false;
  /** If a film breaks off while it plays, it continues by itself if a new address arrives before this time. */
  let resumesUntil = 0;
  /** Only once per position: otherwise an address that is always refused would be requested for ever. */
  let mayResume = false;
  /** With `staysAtEnd`: the film has ended, and shows its last picture. */
  let isOver = false;
  /** A finger is on the seek bar. */
  let isHeld = false;
  /** When the player was last told to play or to pause. */
  let toldAt = 0;
  let newestLoad = 0;
  /** How many times in a row the film was found at the same position. */
  let stillCount = 0;
  let reportRefused = () => {};

  const isPlaying = () => store.getState().isPlaying;
  const isOne = () => clips.length === 1;
  /** The length that a work declares is rounded, but is known before all of its clips have loaded. */
  function lengthOfAll() {
    if (clips.length === 0) return isOpening ? declaredTotal : 0;
    const known = lengths.reduce<number>((sum, length = 0) => sum + length, 0);
    return isOne() ? known || declaredTotal : declaredTotal || known;
  }
  const getTime = () => offset + (pendingPosition ?? media.getTime());
  function updatePlayer() {
    toldAt = performance.now();
    if (isPlaying() && !isHeld) media.play();
    else media.pause();
  }
  const isEnding = () => media.getLength() - media.getTime() < ENDING;
  const isOutOfData = () => media.getBuffered() >= 0 && media.getBuffered() - media.getTime() <= LEAST_DATA;
  /** The system may pause a film, for example for a phone call, and resume it afterwards. */
  function followSystem() {
    if (pendingPosition !== undefined || performance.now() - toldAt < SETTLING_MS) return;
    if (media.isPlaying() !== isPlaying() && !isOutOfData() && !isEnding())
      store.setState({ isPlaying: media.isPlaying() });
  }
  /** Counts how long the picture has stood still. True if this is too long, or if there is no data left. */
  function isStalled() {
    stillCount++;
    return stillCount * POLL_MS >= stallMs || (pendingPosition === undefined && isOutOfData() && !isEnding());
  }
  function readPlayer() {
    if (isHeld) return;
    followSystem();
    if (pendingPosition === undefined && clips.length > 0) lengths[current] = media.getLength() || lengths[current];
    const total = lengthOfAll();
    const time = isOver ? total : Math.min(getTime(), total);
    const state = store.getState();
    const isWaiting = state.isPlaying && (!state.isReady || (state.time === time && isStalled()));
    if (state.time !== time || !state.isPlaying) stillCount = 0;
    if (state.time !== time && pendingPosition === undefined) mayResume = true;
    if (state.time !== time || state.total !== total || state.isWaiting !== isWaiting)
      store.setState({ time, total, isWaiting });
  }
  function setPlaying(plays: boolean) {
    store.setState({ isPlaying: plays, isWaiting: plays && !store.getState().isReady });
    // While a clip is loading, the player is left alone: `loadClip` starts it if necessary.
    if (pendingPosition === undefined) updatePlayer();
  }

  /**
   * Loads a clip, to continue at a position. The last call wins. Whether the clip plays is decided when it has loaded.
   */
  async function loadClip(index: number, start: number, at = 0) {
    const thisLoad = ++newestLoad;
    current = index;
    offset = start;
    pendingPosition = at;
    isBroken = isOver = false;
    loaded = clips[index]!;
    readPlayer();
    try {
      await media.load(loaded);
      if (thisLoad !== newestLoad) return;
      // The user may have moved the film while the clip was loading.
      if (pendingPosition) media.setTime(pendingPosition);
      pendingPosition = undefined;
      if (isPlaying()) updatePlayer();
    } catch (error) {
      if (thisLoad === newestLoad) handleFailure(error);
    }
    if (thisLoad === newestLoad) store.setState({ isReady: true });
    readPlayer();
  }

  /**
   * The address may have expired, or the network is gone. The clip is loaded again, at the same position, when a new
   * address arrives or the user presses play.
   */
  function handleFailure(error: unknown) {
    console.warn("[preview] clip", current, "cannot be played", error);
    pendingPosition ??= Math.max(0, store.getState().time - offset);
    if (clips[current] !== loaded) return void loadClip(current, offset, pendingPosition);
    isBroken = true;
    resumesUntil = isPlaying() && mayResume ? performance.now() + RESUMING_MS : 0;
    mayResume = false;
    // A browser keeps requesting the file, and would suddenly continue to play.
    media.pause();
    store.setState({ isPlaying: false });
    reportRefused();
  }

  function reload() {
    resumesUntil = 0;
    store.setState({ isPlaying: true });
    void loadClip(current, offset, pendingPosition);
  }

  function handleEnd() {
    readPlayer();
    const length = lengths[current];
    if (!length || pendingPosition !== undefined) return;
    if (current < clips.length - 1) return void loadClip(current + 1, offset + length);
    setPlaying(false);
    isOver = staysAtEnd;
    if (!isOver) rewind();
    readPlayer();
  }
  function rewind() {
    isOver = false;
    if (isOne()) media.setTime(0);
    else void loadClip(0, 0);
  }

  function play() {
    mayResume = true;
    if (isBroken) return reload();
    setPlaying(true);
  }
  function seek(time: number): void {
    const total = lengthOfAll();
    if (total === 0 || clips.length === 0) return;
    const found = findClip(time, total, isOne() ? [total] : lengths);
    if (found.index !== current) return void loadClip(found.index, found.start, found.position);
    offset = found.start;
    isOver = false;
    if (pendingPosition === undefined) media.setTime(found.position);
    else pendingPosition = found.position;
    readPlayer();
  }

  return {
    store,
    /** The exact current time. The time in `store` is up to `POLL_MS` old. */
    getTime,
    /**
     * If only the addresses of a work have changed, it plays on. The new ones are used from the next clip on, or if the
     * current clip breaks off.
     */
    show(work: Film | undefined, plays = false) {
      const { key: newKey = "", duration, description } = work ?? {};
      const playlist = buildPlaylist(work);
      const isSame = newKey === key && playlist.length === clips.length;
      const isNewAddress = playlist[current] !== loaded;
      // If the same work now has other clips, its description has just been read: it plays on if it was playing.
      const starts = newKey === key ? isPlaying() || performance.now() < resumesUntil : plays;
      isOpening = !!description;
      key = newKey;
      clips = playlist;
      declaredTotal = parseMmSs(duration);
      if (isSame) return void (isNewAddress && performance.now() < resumesUntil && reload());
      lengths = clips.map(() => undefined);
      mayResume = true;
      resumesUntil = 0;
      newestLoad++;
      media.pause();
      const isToPlay = starts && (isOpening || clips.length > 0);
      store.setState({ isPlaying: isToPlay, isWaiting: isToPlay, isReady: false });
      if (clips.length > 0) return void loadClip(0, 0);
      current = offset = pendingPosition = 0;
      isBroken = isOver = false;
      readPlayer();
    },
    togglePlay() {
      if (clips.length === 0 && !isOpening) return;
      if (isPlaying()) return setPlaying(false);
      const total = lengthOfAll();
      if (isOver || (staysAtEnd && total > 0 && getTime() >= total - endMargin)) rewind();
      play();
    },
    pausePreview() {
      resumesUntil = 0;
      // This also applies to a film that a phone call has paused: after the call, the system would resume it unseen.
      setPlaying(false);
    },
    seek,
    /**
     * Call this when a finger touches the seek bar. The film stands still until `playFrom`, or until `letGo` if the
     * system cancels the touch.
     */
    hold(time: number) {
      isHeld = true;
      updatePlayer();
      if (lengthOfAll() > 0) store.setState({ time, isWaiting: false });
    },
    letGo() {
      isHeld = false;
      if (pendingPosition === undefined) updatePlayer();
      readPlayer();
    },
    /** Call this when the finger is lifted. */
    playFrom(time: number) {
      isHeld = false;
      seek(time);
      // At the very end, a browser would restart the film.
      if (time < lengthOfAll() - AT_END) play();
      else setPlaying(false);
    },
    /** Call this while a finger drags the seek bar. The film stays within the current clip. */
    seekLive(time: number) {
      const position = time - offset;
      if (pendingPosition !== undefined || position < 0 || position > (lengths[current] ?? 0)) return;
      media.setTime(position);
      readPlayer();
    },
    /**
     * Keeps the state up to date until the returned function is called. `onRefused` is called when a clip cannot be
     * played.
     */
    watch(onRefused = () => {}) {
      reportRefused = onRefused;
      const timer = setInterval(readPlayer, POLL_MS);
      const ends = [
        media.onEnd(handleEnd),
        media.onFailure((error) => pendingPosition === undefined && handleFailure(error)),
      ];
      return () => {
        clearInterval(timer);
        ends.forEach((end) => end());
      };
    },
    release() {
      newestLoad++;
      media.release();
    },
  };
}

export type Preview = ReturnType<typeof createPreview>;
