import { createVideoPlayer, type VideoSource } from "expo-video";

/** A web address, a file of the app's, or a film packaged with it. */
export type MediaSource = string | number;

/** Plays films, and sounds, which need no picture. Times are in seconds. */
export type Media = {
  /** Puts another one in, paused at its beginning. Rejects when it cannot be played, or once a newer one is put in. */
  load(source: MediaSource): Promise<void>;
  play(): void;
  pause(): void;
  getTime(): number;
  setTime(time: number): void;
  /** While it waits for more of the film, that depends on the device. */
  isPlaying(): boolean;
  /** The second up to which it has come in; 0 while it waits for more, less than 0 when that is not known. */
  getBuffered(): number;
  /** 0 while it is not known. */
  getLength(): number;
  onEnd(listener: () => void): () => void;
  /** It broke off while it played. */
  onFailure(listener: (error: unknown) => void): () => void;
  /** Others go on sounding beside it. */
  mix(): void;
  /** Only the picture is wanted. */
  mute(): void;
  /** How fast it plays, at the same pitch; 1 is its own speed. */
  setRate(rate: number): void;
  /** Its last use. */
  release(): void;
};

/** Films and songs share one kind of player: the system lets players of two kinds silence each other. */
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
      giveUp = () => end(() => reject(new Error("A newer one was put in")));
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

/** A packaged film comes back under the address that it has on the device. */
const isSame = (loaded: VideoSource, source: MediaSource) =>
  typeof source === "number" || (typeof loaded === "object" && loaded?.uri === source);
