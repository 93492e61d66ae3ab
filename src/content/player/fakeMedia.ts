import type { Media, MediaSource } from "@/platform/media";

/**
 * A player for tests with fake timers. `lengths` contains the length of each video in seconds. Other videos cannot be
 * played.
 */
export function createFakeMedia(lengths: Record<string, number>, loadingMs = 0) {
  const ended = new Set<() => void>();
  const failed = new Set<(error: unknown) => void>();
  let source: MediaSource | undefined;
  let time = 0;
  let playingSince: number | undefined;
  let newest = 0;
  const length = () => (source === undefined ? 0 : (lengths[source] ?? 0));
  const now = () => time + (playingSince === undefined ? 0 : (performance.now() - playingSince) / 1000);
  let end: ReturnType<typeof setTimeout>;

  const media = {
    loads: [] as MediaSource[],
    load: async (next: MediaSource) => {
      media.loads.push(next);
      const turn = ++newest;
      media.pause();
      await new Promise((resolve) => setTimeout(resolve, loadingMs));
      if (turn !== newest) throw new Error("Another one was loaded");
      if (!lengths[next]) throw new Error("It cannot be played");
      source = next;
      time = 0;
    },
    play: () => {
      if (playingSince !== undefined) return;
      playingSince = performance.now();
      end = setTimeout(
        () => {
          media.pause();
          for (const listener of ended) listener();
        },
        (length() - time) * 1000,
      );
    },
    pause: () => {
      clearTimeout(end);
      time = now();
      playingSince = undefined;
    },
    getTime: now,
    setTime: (to: number) => {
      const wasPlaying = playingSince !== undefined;
      media.pause();
      time = to;
      if (wasPlaying) media.play();
    },
    /** In seconds: up to where the video has been downloaded. Less than 0 means that this is unknown. */
    bufferedTo: -1,
    getBuffered: (): number => media.bufferedTo,
    getLength: length,
    onEnd: (listener: () => void) => {
      ended.add(listener);
      return () => void ended.delete(listener);
    },
    onFailure: (listener: (error: unknown) => void) => {
      failed.add(listener);
      return () => void failed.delete(listener);
    },
    mix: () => {},
    mute: () => {},
    setRate: () => {},
    release: () => media.pause(),
    isPlaying: () => playingSince !== undefined,
    getSource: () => source,
    fail: () => failed.forEach((listener) => listener(new Error("Broken off"))),
  } satisfies Media & Record<string, unknown>;
  return media;
}
