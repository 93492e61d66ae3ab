import { Asset } from "expo-asset";

import { readBlob } from "./files.web";
import type { Media, MediaSource } from "./media";

/** Makes a source available to the browser. One of the app's files is kept in memory until `giveBack` is called. */
async function openSource(source: MediaSource) {
  if (typeof source === "number") return { address: Asset.fromModule(source).uri, giveBack() {} };
  if (!source.startsWith("file:")) return { address: source, giveBack() {} };
  const address = URL.createObjectURL(await readBlob(source));
  return { address, giveBack: () => URL.revokeObjectURL(address) };
}

const STANDSTILL_MS = 3_000;

/**
 * If the server refuses a request, browsers retry for half a minute without an error. Meanwhile, the video does not
 * load, or its picture stands still. This function asks the server itself, and dispatches the error earlier.
 */
function watchRefusals(element: HTMLVideoElement) {
  let timer: ReturnType<typeof setTimeout>;
  async function ask() {
    const address = element.src;
    const reply = await fetch(address, { headers: { Range: "bytes=0-0" } }).catch(() => undefined);
    void reply?.body?.cancel();
    const needed = element.paused ? element.HAVE_CURRENT_DATA : element.HAVE_FUTURE_DATA;
    const isStill = element.src === address && element.readyState < needed;
    if (isStill && reply && !reply.ok) element.dispatchEvent(new Event("error"));
  }
  const handleWaiting = () => {
    clearTimeout(timer);
    timer = setTimeout(ask, STANDSTILL_MS);
  };
  for (const event of ["loadstart", "waiting"]) element.addEventListener(event, handleWaiting);
  for (const event of ["loadeddata", "playing", "pause", "emptied", "error"])
    element.addEventListener(event, () => clearTimeout(timer));
}

/** A video element. It can play without being part of the page. */
export function createMedia(): Media & { element: HTMLVideoElement } {
  const element = document.createElement("video");
  element.playsInline = true;
  watchRefusals(element);
  let giveUp = () => {};
  let giveBack = () => {};

  async function load(source: MediaSource) {
    giveUp();
    element.pause();
    let isWanted = true;
    const loaded = new Promise<void>((resolve, reject) => {
      const end = (settle: () => void) => {
        isWanted = false;
        element.onloadeddata = element.onerror = null;
        settle();
      };
      element.onloadeddata = () => end(resolve);
      element.onerror = () => end(() => reject(new Error(element.error?.message || "It cannot be played")));
      giveUp = () => end(() => reject(new Error("Another one was loaded")));
    });
    const open = async () => {
      const opened = await openSource(source);
      if (!isWanted) return opened.giveBack();
      giveBack();
      giveBack = opened.giveBack;
      element.src = opened.address;
    };
    await Promise.all([loaded, open()]);
  }

  return {
    element,
    load,
    play: () => void element.play().catch((error) => console.warn("[media]", error)),
    pause: () => element.pause(),
    getTime: () => element.currentTime,
    setTime: (time) => void (element.currentTime = time),
    isPlaying: () => !element.paused,
    getBuffered: () => {
      const { buffered, currentTime } = element;
      const pieces = Array.from({ length: buffered.length }, (_, i) => i);
      const here = pieces.find((i) => buffered.start(i) <= currentTime && currentTime <= buffered.end(i));
      return here === undefined ? 0 : buffered.end(here);
    },
    getLength: () => (Number.isFinite(element.duration) ? element.duration : 0),
    onEnd: (listener) => {
      element.addEventListener("ended", listener);
      return () => element.removeEventListener("ended", listener);
    },
    onFailure: (listener) => {
      const handleError = () => listener(element.error);
      element.addEventListener("error", handleError);
      return () => element.removeEventListener("error", handleError);
    },
    mix: () => {},
    mute: () => void (element.muted = true),
    setRate: (rate) => void (element.playbackRate = rate),
    release: () => {
      giveUp();
      element.pause();
      giveBack();
      element.removeAttribute("src");
      element.load();
    },
  };
}
