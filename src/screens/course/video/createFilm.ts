import { createStore } from "zustand/vanilla";

import type { Media } from "@/platform/media";

export type FilmState = {
  /** Where it stands, or the finger on its bar. */
  time: number;
  /** 0 while it is not known. */
  length: number;
  /** It is meant to, though it may have to wait. */
  isPlaying: boolean;
  /** It ought to move, and doesn't. */
  isLoading: boolean;
};

const LOOK_MS = 200;
/** How long a player may take to do as it is told. */
const SETTLING_MS = 300;
const STALL_MS = 1_000;
/** Seconds: that near to its end, a film has ended. */
const END = 0.25;
/** How far it must come to count as moving, and after a stall as moving again. */
const STEP = 0.01;
const RECOVERY = 0.1;
/** With less than that at hand, it has run dry. */
const DRY = 0.05;

const isAtEnd = (time: number, length: number) => length > 0 && time >= Math.max(0, length - END);

/** Plays the film of a tutorial, and knows when it waits for more. `watch` must be called while it is shown. */
export function createFilm(media: Media) {
  const store = createStore<FilmState>(() => ({ time: 0, length: 0, isPlaying: true, isLoading: true }));
  const { getState, setState } = store;
  /** Addresses expire: the film's newest one, and the one in the player. */
  let newest = "";
  let loaded = "";
  let newestLoad = 0;
  /** Where it stands, as long as the player has not got it. */
  let awaited: number | undefined = 0;
  let isBroken = false;
  /** Once it can be had again, it plays on. */
  let resumes = false;
  let isHeld = false;
  /** Where it waits, or has waited until now. */
  let stuckAt: number | undefined = 0;
  let movedTo = 0;
  let movedAt = 0;
  let toldAt = 0;
  let askForAnother = () => {};

  function moveTo(time: number) {
    movedTo = time;
    setState({ time });
    if (awaited === undefined) media.setTime(time);
    else awaited = time;
  }
  function play() {
    toldAt = movedAt = performance.now();
    // What the player has not got yet is waited for.
    setState(({ isLoading }) => ({ isPlaying: true, isLoading: isLoading || awaited !== undefined }));
    if (awaited === undefined) media.play();
  }
  function pause() {
    toldAt = performance.now();
    resumes = false;
    stuckAt = undefined;
    setState({ isPlaying: false, isLoading: false });
    media.pause();
  }
  function playFrom(time: number) {
    stuckAt = time;
    setState({ isLoading: true });
    moveTo(time);
    play();
  }

  async function load() {
    const thisLoad = ++newestLoad;
    loaded = newest;
    isBroken = false;
    awaited ??= getState().time;
    setState(({ isPlaying }) => ({ isLoading: isPlaying }));
    try {
      await media.load(loaded);
      if (thisLoad !== newestLoad) return;
      const start = awaited;
      awaited = undefined;
      setState({ length: media.getLength() });
      // Meanwhile the user may have paused it, or taken hold of its bar.
      if (getState().isPlaying && !isHeld) playFrom(start);
      else moveTo(start);
    } catch (error) {
      if (thisLoad === newestLoad) handleFailure(error);
    }
  }
  function handleFailure(error: unknown) {
    console.warn("[tutorial] the film cannot be played", error);
    awaited ??= getState().time;
    if (newest !== loaded) return void load();
    isBroken = true;
    resumes = getState().isPlaying;
    setState({ isPlaying: false, isLoading: false });
  }
  function mend() {
    resumes = true;
    setState({ isPlaying: true, isLoading: true });
    askForAnother();
  }

  function look() {
    const now = performance.now();
    if (awaited !== undefined || isHeld || now - toldAt < SETTLING_MS) return;
    const time = media.getTime();
    const length = media.getLength() || getState().length;
    const buffered = media.getBuffered();
    const left = buffered < 0 ? Infinity : buffered - time;
    const isDry = left <= DRY && !isAtEnd(time, length);
    // The system may pause it, too, and let it go on.
    const isPlaying = media.isPlaying() || (getState().isPlaying && isDry);
    if (time > movedTo + STEP || !isPlaying) {
      movedTo = time;
      movedAt = now;
    }
    if (!isPlaying || isAtEnd(time, length)) stuckAt = undefined;
    else if (isDry || now - movedAt >= STALL_MS) stuckAt ??= time;
    else if (stuckAt !== undefined && time > stuckAt + RECOVERY && left > RECOVERY) stuckAt = undefined;
    setState({ time, length, isPlaying, isLoading: stuckAt !== undefined });
  }

  return {
    store,
    /** A reply has told the film's address. One that plays goes on as it is: each reply brings another. */
    show(address: string) {
      newest = address;
      if (loaded && !isBroken) return;
      if (resumes) setState({ isPlaying: true });
      void load();
    },
    togglePlay() {
      const { isPlaying, time, length } = getState();
      if (isPlaying) return pause();
      if (isBroken) return mend();
      if (isAtEnd(time, length)) moveTo(0);
      play();
    },
    pause,
    /** A finger is on its bar. */
    hold(time: number) {
      isHeld = true;
      media.pause();
      if (getState().length > 0) setState({ time });
    },
    /** The finger has let go there. */
    seek(time: number) {
      isHeld = false;
      if (getState().length === 0) return pause();
      if (!isBroken) return playFrom(time);
      moveTo(time);
      mend();
    },
    /** The system has taken the finger away: nothing has happened. */
    letGo() {
      isHeld = false;
      setState({ time: awaited ?? movedTo });
      if (getState().isPlaying) play();
    },
    /** Until the returned function is called. What cannot be played is asked for anew at the next press on "Play". */
    watch(onBroken: () => void) {
      askForAnother = onBroken;
      const timer = setInterval(look, LOOK_MS);
      const ends = [media.onEnd(pause), media.onFailure((error) => awaited === undefined && handleFailure(error))];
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
