import { Asset } from "expo-asset";

import { readBlob } from "./files.web";
import type { Media, MediaSource } from "./media";

/** Where the browser finds it. A file of the app's is held in memory for its address, until that is given back. */
async function openSource(source: MediaSource) {
  if (typeof source === "number") return { address: Asset.fromModule(source).uri, giveBack() {} };
  if (!source.startsWith("file:")) return { address: source, giveBack() {} };
  const address = URL.createObjectURL(await readBlob(source));
  return { address, giveBack: () => URL.revokeObjectURL(address) };
}

/** A video element of the browser, which needs no place on the page to play. */
export function createMedia(): Media & { element: HTMLVideoElement } {
  const element = document.createElement("video");
  element.playsInline = true;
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
      giveUp = () => end(() => reject(new Error("A newer one was put in")));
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
