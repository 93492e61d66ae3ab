import { beforeEach, expect, test, vi } from "vitest";

import type { WorkItem } from "../works/WorkItem";
import { createPreview, type PreviewOptions } from "./createPreview";
import { createFakeMedia } from "../player/fakeMedia";

beforeEach(() => void vi.useFakeTimers());
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const work = (key: string, videos: string[], duration = ""): WorkItem => ({
  key,
  id: key,
  source: "choreography",
  name: key,
  duration,
  videoUri: videos[0],
  videoUriList: videos,
});

const previewOf = (video: ReturnType<typeof createFakeMedia>, options?: PreviewOptions) =>
  createPreview(video, createFakeMedia({}), options);

async function open(shown: WorkItem, lengths: Record<string, number>, loadingMs = 0) {
  const media = createFakeMedia(lengths, loadingMs);
  const preview = previewOf(media);
  const onRefused = vi.fn();
  preview.setOnRefused(onRefused);
  preview.show(shown);
  await pass(loadingMs / 1000 + 0.1);
  /** The video in the player with its position, and what the user sees. Times are in whole seconds. */
  const now = () => {
    const { time, total, isPlaying } = preview.store.getState();
    return { video: media.getSource(), at: Math.round(media.getTime()), time: Math.round(time), total, isPlaying };
  };
  return { media, preview, now, onRefused };
}

const three = { a: 30, b: 10, c: 20 };

test("the clips of a work play as one video, which can be played again", async () => {
  const { preview, now } = await open(work("w", ["a", "b", "c"], "01:00"), three);
  preview.togglePlay();
  await pass(35);
  expect(now()).toEqual({ video: "b", at: 5, time: 35, total: 60, isPlaying: true });
  await pass(26);
  expect(now()).toEqual({ video: "a", at: 0, time: 0, total: 60, isPlaying: false });
  preview.togglePlay();
  await pass(2);
  expect(now()).toMatchObject({ video: "a", at: 2, isPlaying: true });
});

test("a seek finds the right clip from the lengths that are known, and does not stop the playback", async () => {
  const { preview, now } = await open(work("w", ["x", "b", "c"], "01:00"), { x: 20, ...three });
  preview.seek(45);
  await pass(0.1);
  expect(now()).toMatchObject({ video: "c", at: 5, time: 45, isPlaying: false });

  const known = await open(work("w", ["a", "b", "c"], "01:00"), three);
  known.preview.togglePlay();
  known.preview.seek(45);
  await pass(1);
  expect(known.now()).toMatchObject({ video: "c", isPlaying: true });
  known.preview.pausePreview();
  known.preview.seek(1_000);
  await pass(0.1);
  expect(known.now()).toMatchObject({ video: "c", time: 60 });
});

test("while the user drags the bar, the video stays within the current clip", async () => {
  const { media, preview, now } = await open(work("w", ["a", "b"], "00:40"), three);
  preview.seekLive(35);
  expect(now()).toMatchObject({ video: "a", at: 0 });
  preview.seekLive(29);
  expect(now()).toMatchObject({ video: "a", at: 29, time: 29 });
  expect(media.loads).toEqual(["a"]);
});

test("play and pause also work while a clip is loading", async () => {
  const { preview, now } = await open(work("w", ["a", "b"], "00:40"), three, 500);
  preview.togglePlay();
  preview.seek(35);
  preview.pausePreview();
  await pass(1);
  expect(now()).toMatchObject({ video: "b", at: 5, isPlaying: false });

  preview.show(work("other", ["c"]));
  preview.togglePlay();
  await pass(1.5);
  expect(now()).toMatchObject({ video: "c", at: 1, isPlaying: true });
});

test("the latest work that was selected is shown from its start, even if an earlier one takes longer to load", async () => {
  const { preview, now, onRefused } = await open(work("w", ["a"]), three, 500);
  preview.togglePlay();
  await pass(5);
  preview.show(work("v", ["b"]));
  preview.show(work("u", ["c"]));
  await pass(2);
  expect(now()).toEqual({ video: "c", at: 0, time: 0, total: 20, isPlaying: false });
  expect(onRefused).not.toHaveBeenCalled();
});

test("a video that broke off continues when a new address arrives, or when the user presses play", async () => {
  const { media, preview, now, onRefused } = await open(work("w", ["a", "gone"], "01:00"), { ...three, b2: 10 });
  preview.togglePlay();
  await pass(31);
  expect(now()).toMatchObject({ time: 30, isPlaying: false });
  expect(onRefused).toHaveBeenCalledOnce();
  preview.show(work("w", ["a", "b"], "01:00"));
  await pass(3);
  expect(now()).toMatchObject({ video: "b", at: 3, time: 33, isPlaying: true });

  media.fail();
  await pass(11);
  expect(media.isPlaying()).toBe(false);
  preview.show(work("w", ["a", "b2"], "01:00"));
  await pass(1);
  expect(now()).toMatchObject({ time: 33, isPlaying: false });
  preview.togglePlay();
  await pass(1);
  expect(now()).toMatchObject({ video: "b2", time: 34, isPlaying: true });

  // The user presses play and pause before the new address arrives.
  media.fail();
  preview.togglePlay();
  preview.togglePlay();
  preview.show(work("w", ["a", "b"], "01:00"));
  await pass(1);
  expect(now()).toMatchObject({ time: 34, isPlaying: false });
});

test("a video whose length is unknown ends with its file", async () => {
  const media = createFakeMedia(three);
  const preview = previewOf({ ...media, getLength: () => 0 });
  preview.show(work("w", ["b", "c"]), true);
  await pass(12);
  expect([media.getSource(), preview.store.getState()]).toMatchObject(["c", { isPlaying: true, total: 10 }]);
});

test("a video that should play at once does so, even if its first address has expired", async () => {
  const { preview, now } = await open(work("v", ["b"]), three);
  preview.show(work("w", ["gone"]), true);
  await pass(1);
  preview.show(work("w", ["a"]), true);
  await pass(2);
  expect(now()).toMatchObject({ video: "a", time: 2, isPlaying: true });
});

test("an address that is always refused is not requested for ever, but again when the user presses play", async () => {
  const { preview, now, onRefused } = await open(work("w", ["a", "gone"], "01:00"), three);
  preview.togglePlay();
  await pass(31);
  for (const address of ["gone?2", "gone?3"]) {
    preview.show(work("w", ["a", address], "01:00"));
    await pass(1);
  }
  expect(onRefused).toHaveBeenCalledOnce();
  expect(now()).toMatchObject({ time: 30, isPlaying: false });
  preview.togglePlay();
  await pass(1);
  expect(onRefused).toHaveBeenCalledTimes(2);
});

test("the user can press play before the videos of a work are known", async () => {
  const { preview, now } = await open(work("v", ["c"]), three);
  const chosen = work("w", ["a"], "00:30");
  preview.show({ ...chosen, undescribedFiles: {} });
  preview.togglePlay();
  await pass(1);
  preview.seekLive(20);
  expect(now()).toMatchObject({ time: 0, total: 30, isPlaying: true });
  expect(preview.store.getState().isWaiting).toBe(true);
  preview.show({ ...chosen, videoUriList: ["b", "a"] });
  await pass(2);
  expect(preview.store.getState().isWaiting).toBe(false);
  expect(now()).toMatchObject({ video: "b", time: 2, isPlaying: true });
});

test("the user can press play even if the addresses of the description and the videos have expired", async () => {
  const { preview, now } = await open(work("v", ["c"]), three);
  preview.show({ ...work("w", ["gone"]), undescribedFiles: {} });
  preview.togglePlay();
  preview.show(work("w", ["gone"]));
  await pass(1);
  // The reloaded list
  preview.show(work("w", ["a"]));
  await pass(0.1);
  // The videos from the new description
  preview.show(work("w", ["b", "a"]));
  await pass(2);
  expect(now()).toMatchObject({ video: "b", time: 2, isPlaying: true });
});

test("new addresses do not interrupt a video", async () => {
  const { media, preview, now } = await open(work("w", ["a"]), { ...three, "a?2": 30 });
  preview.togglePlay();
  await pass(5);
  preview.show(work("w", ["a?2"]));
  await pass(1);
  expect(now()).toMatchObject({ video: "a", at: 6, isPlaying: true });
  expect(media.loads).toEqual(["a"]);
});

test("another video under the name of the work replaces the old one", async () => {
  const { preview, now } = await open(work("w", ["a"]), three);
  preview.show(work("w", ["b"]));
  await pass(0.1);
  expect(now()).toMatchObject({ video: "b", total: 10 });
});

test("with `staysAtEnd`, a video stops at its end, and restarts when the user presses play", async () => {
  const media = createFakeMedia(three);
  const preview = previewOf(media, { staysAtEnd: true });
  preview.show(work("w", ["b", "c"], "00:32"), true);
  await pass(31);
  expect(preview.store.getState()).toMatchObject({ time: 32, total: 32, isPlaying: false });
  expect(media.getSource()).toBe("c");
  preview.togglePlay();
  await pass(2);
  expect(preview.store.getState().time).toBeCloseTo(2, 0);
  expect([media.getSource(), media.isPlaying()]).toEqual(["b", true]);
});

test.each([
  [9.96, undefined],
  [9.76, 0.25],
])("pressing play just before the end also restarts the video: at %d s of 10", async (at, endMargin) => {
  const media = createFakeMedia(three);
  const preview = previewOf(media, { staysAtEnd: true, endMargin });
  preview.show(work("w", ["b"]));
  await pass(1);
  preview.seek(at);
  preview.togglePlay();
  await pass(2);
  expect(preview.store.getState()).toMatchObject({ time: expect.closeTo(2, 0), isPlaying: true });
});

/** What the user sees of a video: whole seconds, and whether it plays or waits. */
const seenOf = ({ store }: ReturnType<typeof previewOf>) => {
  const { time, isPlaying, isWaiting } = store.getState();
  return `${Math.floor(time + 0.01)} ${isWaiting ? "waiting" : isPlaying ? "playing" : "paused"}`;
};

test("a video without data is shown as waiting, even if the player reports a pause", async () => {
  const { media, preview } = await open(work("w", ["a"]), three);
  preview.togglePlay();
  await pass(2);
  media.bufferedTo = 0;
  media.pause();
  await pass(1);
  expect(seenOf(preview)).toBe("2 waiting");
  media.bufferedTo = 30;
  media.play();
  await pass(1);
  expect(seenOf(preview)).toBe("3 playing");
});

test.each([
  [300, undefined],
  [1_000, 1_000],
])("a video that does not move is shown as waiting after %d ms, or at once if it has no data", async (ms, stallMs) => {
  const media = createFakeMedia(three);
  let end = 2;
  const preview = previewOf({ ...media, getTime: () => Math.min(media.getTime(), end) }, { stallMs });
  preview.show(work("w", ["a"]), true);
  await pass((1_900 + ms) / 1000);
  expect(seenOf(preview)).toBe("2 playing");
  await pass(0.2);
  expect(seenOf(preview)).toBe("2 waiting");
  end = Infinity;
  await pass(0.1);
  expect(seenOf(preview)).toMatch("playing");
  end = media.bufferedTo = media.getTime();
  await pass(0.2);
  expect(seenOf(preview)).toMatch("waiting");
});

test("a video that a phone call has paused is shown as paused, and continues after the call", async () => {
  const { media, preview } = await open(work("w", ["a"]), three);
  preview.togglePlay();
  await pass(2);
  media.pause();
  await pass(3);
  expect(seenOf(preview)).toBe("2 paused");
  media.play();
  await pass(1);
  expect(seenOf(preview)).toBe("3 playing");
});

test("a video that the user leaves during a phone call does not continue after it", async () => {
  const { media, preview } = await open(work("w", ["a"]), three);
  preview.togglePlay();
  await pass(2);
  media.pause();
  await pass(1);
  const pause = vi.spyOn(media, "pause");
  preview.pausePreview();
  expect(pause).toHaveBeenCalled();
});

test("a video stands still while a finger is on its bar, and then continues there, or where it was if the touch is cancelled", async () => {
  const { media, preview } = await open(work("w", ["a"]), three);
  preview.togglePlay();
  preview.freeze(20);
  await pass(3);
  expect([seenOf(preview), media.isPlaying()]).toEqual(["20 playing", false]);
  preview.letGo();
  expect(seenOf(preview)).toBe("0 playing");
  await pass(1);
  expect(seenOf(preview)).toBe("1 playing");

  preview.togglePlay();
  preview.freeze(10);
  preview.letGo();
  await pass(1);
  expect(seenOf(preview)).toBe("1 paused");
  preview.freeze(10);
  preview.playFrom(20);
  await pass(1);
  expect(seenOf(preview)).toBe("21 playing");
  preview.freeze(30);
  preview.playFrom(30);
  await pass(1);
  expect(seenOf(preview)).toBe("30 paused");
});

test("touching the bar before the length is known pauses the video at its start", async () => {
  const media = createFakeMedia(three, 500);
  const preview = previewOf(media);
  preview.show(work("w", ["a"]), true);
  expect(seenOf(preview)).toBe("0 waiting");
  preview.freeze(0);
  preview.playFrom(0);
  await pass(2);
  expect([seenOf(preview), media.isPlaying()]).toEqual(["0 paused", false]);
});

test("a video that was paused while loading is shown as waiting again when the user presses play", async () => {
  const media = createFakeMedia(three, 5_000);
  const preview = previewOf(media);
  preview.show(work("w", ["a"]), true);
  preview.togglePlay();
  expect(seenOf(preview)).toBe("0 paused");
  preview.togglePlay();
  await pass(1);
  expect(seenOf(preview)).toBe("0 waiting");
  await pass(5);
  expect(seenOf(preview)).toBe("1 playing");
});

test("a video that breaks off continues at once if a newer address is already known", async () => {
  const { media, preview, now, onRefused } = await open(work("w", ["a"]), { ...three, "a?2": 30 });
  preview.togglePlay();
  await pass(5);
  preview.show(work("w", ["a?2"]));
  media.fail();
  await pass(1);
  expect(now()).toMatchObject({ video: "a?2", at: 6, isPlaying: true });
  expect(onRefused).not.toHaveBeenCalled();
});
