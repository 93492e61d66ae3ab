import { createStore } from "zustand/vanilla";

import type { Media } from "@/platform/media";

import { parseMmSs } from "../works/durations";
import type { WorkItem } from "../works/WorkItem";
import { buildPlaylist, findClip } from "./playlist";

/** What the user sees of it: seconds on the timeline, on which the clips of a work lie end to end. */
export type PreviewState = { time: number; total: number; isPlaying: boolean };

/** Plays the clips of one work as a whole. `watch` must be called for as long as it is shown. */
export function createPreview(media: Media) {
  const store = createStore<PreviewState>(() => ({ time: 0, total: 0, isPlaying: false }));
  let key = "";
  let clips = buildPlaylist();
  let declaredTotal = 0;
  let lengths: (number | undefined)[] = [];
  let current = 0;
  /** Where the current clip begins on the timeline. */
  let offset = 0;
  /** Where it stands, while the player has not come there yet. */
  let awaited: number | undefined;
  let hasEnded = false;
  let isBroken = false;
  let newestLoad = 0;
  let tellRefused = () => {};

  const isPlaying = () => store.getState().isPlaying;
  const isOne = () => clips.length === 1;
  const total = () => {
    if (isOne()) return media.getLength();
    return declaredTotal || lengths.reduce<number>((sum, length = 0) => sum + length, 0);
  };
  const position = () => awaited ?? media.getTime();
  function look() {
    const whole = clips.length > 0 ? total() : 0;
    const time = whole > 0 ? Math.min(offset + position(), whole) : 0;
    const state = store.getState();
    if (state.time !== time || state.total !== whole) store.setState({ time, total: whole });
  }
  function setPlaying(plays: boolean) {
    store.setState({ isPlaying: plays });
    // While a clip is loaded, it goes by the state once it is there.
    if (awaited !== undefined) return;
    if (plays) media.play();
    else media.pause();
  }

  /** Puts a clip in at a position. The last one asked for wins; whether it plays is decided when it is there. */
  async function put(index: number, start: number, at = 0) {
    const thisLoad = ++newestLoad;
    current = index;
    offset = start;
    awaited = at;
    isBroken = false;
    look();
    try {
      await media.load(clips[index]!);
      if (thisLoad !== newestLoad) return;
      lengths[index] = media.getLength() || undefined;
      // The user may have sought on meanwhile.
      if (awaited) media.setTime(awaited);
      awaited = undefined;
      if (isPlaying()) media.play();
    } catch (error) {
      if (thisLoad === newestLoad) handleFailure(error);
    }
    look();
  }

  /** Its address may have expired, or the network is gone: the next press loads the clip anew, where it stood. */
  function handleFailure(error: unknown) {
    console.warn("[preview] clip", current, "cannot be played", error);
    awaited ??= Math.max(0, store.getState().time - offset);
    isBroken = true;
    store.setState({ isPlaying: false });
    tellRefused();
  }

  function handleEnd() {
    const length = media.getLength();
    if (!length || awaited !== undefined) return;
    lengths[current] = length;
    if (current < clips.length - 1) return void put(current + 1, offset + length);
    hasEnded = true;
    setPlaying(false);
    if (isOne()) {
      media.setTime(0);
      look();
    } else void put(0, 0);
  }

  return {
    store,
    /** A work that comes anew with other addresses plays on; they serve from the next clip on. */
    show(work: WorkItem | undefined, plays = false) {
      const playlist = buildPlaylist(work);
      const isSameWork = !!work && work.key === key;
      const isSameFilm = playlist.length === clips.length && playlist.every((clip, i) => clip === clips[i]);
      declaredTotal = parseMmSs(work?.duration);
      if (isSameWork && playlist.length === clips.length) {
        clips = playlist;
        return;
      }
      if (isSameFilm && key === (work?.key ?? "")) return;
      key = work?.key ?? "";
      clips = playlist;
      lengths = clips.map(() => undefined);
      hasEnded = false;
      newestLoad++;
      media.pause();
      store.setState({ isPlaying: plays && clips.length > 0 });
      if (clips.length > 0) void put(0, 0);
      else {
        offset = 0;
        look();
      }
    },
    togglePlay() {
      if (clips.length === 0) return;
      if (isPlaying()) return setPlaying(false);
      if (isBroken) {
        store.setState({ isPlaying: true });
        return void put(current, offset, awaited);
      }
      if (hasEnded && isOne()) media.setTime(0);
      hasEnded = false;
      setPlaying(true);
    },
    pausePreview() {
      if (isPlaying()) setPlaying(false);
    },
    seek(time: number) {
      const whole = clips.length > 0 ? total() || declaredTotal : 0;
      if (whole <= 0) return;
      hasEnded = false;
      const found = findClip(time, whole, isOne() ? [whole] : lengths);
      if (found.index !== current) return void put(found.index, found.start, found.position);
      offset = found.start;
      if (awaited === undefined) media.setTime(found.position);
      else awaited = found.position;
      look();
    },
    /** While a finger drags: within the current clip only. */
    seekLive(time: number) {
      const length = media.getLength() || (isOne() ? declaredTotal : 0);
      const within = time - offset;
      if (clips.length === 0 || awaited !== undefined || length <= 0) return;
      if (!isOne() && (within < 0 || within > length)) return;
      media.setTime(Math.min(Math.max(within, 0), length));
      look();
    },
    /** Keeps the time up to date until the returned function is called, and tells of clips that cannot be played. */
    watch(onRefused = () => {}) {
      tellRefused = onRefused;
      const timer = setInterval(look, 100);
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
