import { createStore } from "zustand/vanilla";

import type { Media, MediaSource } from "@/platform/media";

import { parseMmSs } from "../works/durations";
import { buildPlaylist, type Film, findClip } from "./buildPlaylist";

/** Seconds: from there on, nothing is left to be seen. */
const AT_END = 0.05;
/** Whoever has waited longer for a new address no longer expects it to play. */
const PATIENCE_MS = 10_000;
/** How often it looks at what the player does. */
const LOOK_MS = 100;
/** How long a player may take to do as it is told. */
const SETTLING_MS = 300;
/** Seconds: so near to its end, a clip stops by itself. */
const ENDING = 0.25;
/** Seconds: with less than that at hand, a film waits for more. */
const DRY = 0.05;

/** What the user sees of it: seconds on the timeline, on which the clips of a work lie end to end. */
type PreviewState = {
  time: number;
  total: number;
  isPlaying: boolean;
  /** It waits for more of the film: the picture stands still. */
  isWaiting: boolean;
  /** The first clip is there, or cannot be had. */
  isReady: boolean;
};

export type PlayerManner = {
  /** At its end it shows its last picture, not its first one. */
  staysAtEnd?: boolean;
  /** Seconds: who presses play so close to that end wants to see it again. */
  endMargin?: number;
  /** Standing still for as long as that, it waits. */
  stallMs?: number;
};

/** Plays the clips of one work as a whole. `watch` must be called for as long as it is shown. */
export function createPreview(media: Media, manner: PlayerManner = {}) {
  const { staysAtEnd = false, endMargin = AT_END, stallMs = 300 } = manner;
  const store = createStore<PreviewState>(() => ({
    time: 0,
    total: 0,
    isPlaying: false,
    isWaiting: false,
    isReady: false,
  }));
  let key = "";
  let clips = buildPlaylist();
  /** The clip in the player, under the address that it was put in with. */
  let loaded: MediaSource | undefined;
  /** Nobody knows its clips yet. It can be told to play all the same. */
  let isOpening = false;
  let declaredTotal = 0;
  let lengths: (number | undefined)[] = [];
  let current = 0;
  /** Where the current clip begins on the timeline. */
  let offset = 0;
  /** Where it stands, as long as the player has not come there. */
  let awaited: number | undefined;
  let isBroken = false;
  /** Broken off while it played, it goes on by itself if a new address comes by then. */
  let goesOnUntil = 0;
  /** Not twice at the same place: an address that is always refused would be asked for without an end. */
  let mayGoOn = false;
  /** It has come to its end, and stands there. */
  let isOver = false;
  /** A finger is on its bar. */
  let isHeld = false;
  /** When the player was last told to play or to pause. */
  let toldAt = 0;
  let newestLoad = 0;
  /** So many looks in a row have found the film where it was. */
  let still = 0;
  let tellRefused = () => {};

  const isPlaying = () => store.getState().isPlaying;
  const isOne = () => clips.length === 1;
  /** What a work says of its length is only rounded, but there before all of its clips were seen. */
  function lengthOfAll() {
    if (clips.length === 0) return isOpening ? declaredTotal : 0;
    const known = lengths.reduce<number>((sum, length = 0) => sum + length, 0);
    return isOne() ? known || declaredTotal : declaredTotal || known;
  }
  const getTime = () => offset + (awaited ?? media.getTime());
  function tellPlayer() {
    toldAt = performance.now();
    if (isPlaying() && !isHeld) media.play();
    else media.pause();
  }
  const isEnding = () => media.getLength() - media.getTime() < ENDING;
  const isDry = () => media.getBuffered() >= 0 && media.getBuffered() - media.getTime() <= DRY;
  /** The system may pause a film, as for a call, and let it go on. */
  function heedSystem() {
    if (awaited !== undefined || performance.now() - toldAt < SETTLING_MS) return;
    if (media.isPlaying() !== isPlaying() && !isDry() && !isEnding()) store.setState({ isPlaying: media.isPlaying() });
  }
  /** The picture stands still, and not only for a moment. */
  function isStalled() {
    still++;
    return still * LOOK_MS >= stallMs || (awaited === undefined && isDry() && !isEnding());
  }
  function look() {
    if (isHeld) return;
    heedSystem();
    if (awaited === undefined && clips.length > 0) lengths[current] = media.getLength() || lengths[current];
    const total = lengthOfAll();
    const time = isOver ? total : Math.min(getTime(), total);
    const state = store.getState();
    const isWaiting = state.isPlaying && (!state.isReady || (state.time === time && isStalled()));
    if (state.time !== time || !state.isPlaying) still = 0;
    if (state.time !== time && awaited === undefined) mayGoOn = true;
    if (state.time !== time || state.total !== total || state.isWaiting !== isWaiting)
      store.setState({ time, total, isWaiting });
  }
  function setPlaying(plays: boolean) {
    store.setState({ isPlaying: plays, isWaiting: plays && !store.getState().isReady });
    // While a clip is loaded, it goes by the state once it is there.
    if (awaited === undefined) tellPlayer();
  }

  /** Puts a clip in at a position. The last one asked for wins; whether it plays is decided when it is there. */
  async function put(index: number, start: number, at = 0) {
    const thisLoad = ++newestLoad;
    current = index;
    offset = start;
    awaited = at;
    isBroken = isOver = false;
    loaded = clips[index]!;
    look();
    try {
      await media.load(loaded);
      if (thisLoad !== newestLoad) return;
      // The user may have sought on meanwhile.
      if (awaited) media.setTime(awaited);
      awaited = undefined;
      if (isPlaying()) tellPlayer();
    } catch (error) {
      if (thisLoad === newestLoad) handleFailure(error);
    }
    if (thisLoad === newestLoad) store.setState({ isReady: true });
    look();
  }

  /** Its address may have expired, or the network is gone: a new address or the next press loads it where it stood. */
  function handleFailure(error: unknown) {
    console.warn("[preview] clip", current, "cannot be played", error);
    awaited ??= Math.max(0, store.getState().time - offset);
    if (clips[current] !== loaded) return void put(current, offset, awaited);
    isBroken = true;
    goesOnUntil = isPlaying() && mayGoOn ? performance.now() + PATIENCE_MS : 0;
    mayGoOn = false;
    // A browser asks on for it, and would play on all at once.
    media.pause();
    store.setState({ isPlaying: false });
    tellRefused();
  }

  function loadAnew() {
    goesOnUntil = 0;
    store.setState({ isPlaying: true });
    void put(current, offset, awaited);
  }

  function handleEnd() {
    look();
    const length = lengths[current];
    if (!length || awaited !== undefined) return;
    if (current < clips.length - 1) return void put(current + 1, offset + length);
    setPlaying(false);
    isOver = staysAtEnd;
    if (!isOver) rewind();
    look();
  }
  function rewind() {
    isOver = false;
    if (isOne()) media.setTime(0);
    else void put(0, 0);
  }

  function play() {
    mayGoOn = true;
    if (isBroken) return loadAnew();
    setPlaying(true);
  }
  function seek(time: number): void {
    const total = lengthOfAll();
    if (total === 0 || clips.length === 0) return;
    const found = findClip(time, total, isOne() ? [total] : lengths);
    if (found.index !== current) return void put(found.index, found.start, found.position);
    offset = found.start;
    isOver = false;
    if (awaited === undefined) media.setTime(found.position);
    else awaited = found.position;
    look();
  }

  return {
    store,
    /** On the timeline, at this very moment. */
    getTime,
    /** A work that comes anew with other addresses plays on; they serve from the next clip on, or where it broke off. */
    show(work: Film | undefined, plays = false) {
      const { key: newKey = "", duration, description } = work ?? {};
      const playlist = buildPlaylist(work);
      const isSame = newKey === key && playlist.length === clips.length;
      const isNewAddress = playlist[current] !== loaded;
      // Its description may have been read only now, or anew.
      const starts = newKey === key ? isPlaying() || performance.now() < goesOnUntil : plays;
      isOpening = !!description;
      key = newKey;
      clips = playlist;
      declaredTotal = parseMmSs(duration);
      if (isSame) return void (isNewAddress && performance.now() < goesOnUntil && loadAnew());
      lengths = clips.map(() => undefined);
      mayGoOn = true;
      goesOnUntil = 0;
      newestLoad++;
      media.pause();
      const isToPlay = starts && (isOpening || clips.length > 0);
      store.setState({ isPlaying: isToPlay, isWaiting: isToPlay, isReady: false });
      if (clips.length > 0) return void put(0, 0);
      current = offset = awaited = 0;
      isBroken = isOver = false;
      look();
    },
    togglePlay() {
      if (clips.length === 0 && !isOpening) return;
      if (isPlaying()) return setPlaying(false);
      const total = lengthOfAll();
      if (isOver || (staysAtEnd && total > 0 && getTime() >= total - endMargin)) rewind();
      play();
    },
    pausePreview() {
      goesOnUntil = 0;
      // Also what a call has paused: after it, the system would let that go on unseen.
      setPlaying(false);
    },
    seek,
    /** A finger is on its bar: it stands still until it is led elsewhere, or the system takes the finger away. */
    hold(time: number) {
      isHeld = true;
      tellPlayer();
      if (lengthOfAll() > 0) store.setState({ time, isWaiting: false });
    },
    letGo() {
      isHeld = false;
      if (awaited === undefined) tellPlayer();
      look();
    },
    /** The finger has let go there. */
    playFrom(time: number) {
      isHeld = false;
      seek(time);
      // From its very end, browsers would begin anew.
      if (time < lengthOfAll() - AT_END) play();
      else setPlaying(false);
    },
    /** While a finger drags: within the current clip only. */
    seekLive(time: number) {
      const position = time - offset;
      if (awaited !== undefined || position < 0 || position > (lengths[current] ?? 0)) return;
      media.setTime(position);
      look();
    },
    /** Keeps the time up to date until the returned function is called, and tells of clips that cannot be played. */
    watch(onRefused = () => {}) {
      tellRefused = onRefused;
      const timer = setInterval(look, LOOK_MS);
      const ends = [media.onEnd(handleEnd), media.onFailure((error) => awaited === undefined && handleFailure(error))];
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
