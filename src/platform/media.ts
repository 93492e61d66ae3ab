import { createVideoPlayer, type VideoSource } from "expo-video";

/** A web address, the address of one of the app's files, or a video that is packaged with the app. */
export type MediaSource = string | number;

/** Plays videos and sounds. Times are in seconds. */
export type Media = {
  /**
   * Loads a video or sound, paused at its start. Rejects if it cannot be played, or if another one is loaded meanwhile.
   */
  load(source: MediaSource): Promise<void>;
  play(): void;
  pause(): void;
  getTime(): number;
  setTime(time: number): void;
  /** While the player waits for data, the result differs between Android and browsers. */
  isPlaying(): boolean;
  /**
   * The time up to which data has arrived. 0 while the player waits for data, and less than 0 if the time is unknown.
   */
  getBuffered(): number;
  /** 0 if the length is unknown. */
  getLength(): number;
  onEnd(listener: () => void): () => void;
  /** `listener` is called if playback breaks off. */
  onFailure(listener: (error: unknown) => void): () => void;
  /** Lets other players sound at the same time. */
  mix(): void;
  mute(): void;
  /** Sets the speed without changing the pitch. 1 is normal. */
  setRate(rate: number): void;
  /** The player cannot be used afterwards. */
  release(): void;
};

/** Songs use a video player, too: otherwise the system lets videos and songs silence each other. */
export function createMedia(): Media & { player: ReturnType<typeof createVideoPlayer> } {
  const player = createVideoPlayer(null);
  let giveUp = () => {};

  async function load(source: MediaSource) {
    giveUp();
    player.pause();
    const loaded = new Promise<void>((resolve, reject) => {
      const subscriptions = [
        player.addListener("sourceLoad", ({ videoSource }) => {
          if (isSame(videoSource, source)) end(resolve);
        }),
        player.addListener("statusChange", ({ status, error }) => {
          if (status === "error") end(() => reject(new Error(error?.message ?? "It cannot be played")));
        }),
      ];
      const end = (settle: () => void) => {
        subscriptions.forEach((subscription) => subscription.remove());
        settle();
      };
      giveUp = () => end(() => reject(new Error("Another one was loaded")));
    });
    await Promise.all([loaded, player.replaceAsync(source)]);
  }

  return {
    player,
    load,
    play: () => player.play(),
    pause: () => player.pause(),
    getTime: () => player.currentTime,
    setTime: (time) => void (player.currentTime = time),
    isPlaying: () => player.playing,
    getBuffered: () => player.bufferedPosition,
    getLength: () => player.duration || 0,
    onEnd: (listener) => {
      const subscription = player.addListener("playToEnd", listener);
      return () => subscription.remove();
    },
    onFailure: (listener) => {
      const subscription = player.addListener("statusChange", ({ error }) => error && listener(error));
      return () => subscription.remove();
    },
    mix: () => void (player.audioMixingMode = "mixWithOthers"),
    mute: () => void (player.muted = true),
    setRate: (rate) => void (player.playbackRate = rate),
    release: () => {
      giveUp();
      player.release();
    },
  };
}

/**
 * The player reports a packaged video by its address on the device. That cannot be compared with the number in
 * `source`, so they count as the same.
 */
const isSame = (loaded: VideoSource, source: MediaSource) =>
  typeof source === "number" || (typeof loaded === "object" && loaded?.uri === source);
