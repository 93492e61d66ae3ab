import { beforeEach, expect, test, vi } from "vitest";

import { createFakeMedia } from "../player/fakeMedia";
import { createPreview } from "./createPreview";

beforeEach(() => void vi.useFakeTimers());
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const clips = [
  { uri: "https://cloud/a.mp3?1", clipStart: 10, clipEnd: 20 },
  { uri: "https://cloud/none.mp3", clipStart: 5, clipEnd: 5 },
  { uri: "https://cloud/b.mp3?1", clipStart: 0, clipEnd: 5 },
];
const [a, , b] = clips.map(({ uri }) => uri);
const work = (musicClips = clips) => ({ key: "work", videoUri: "video", musicClips });

/** Opens a video of 30 seconds with music. `now` returns what the music player is doing. */
async function open(loadingMs = 0) {
  const media = createFakeMedia({ [a!]: 60, [a!.replace("?1", "?2")]: 60, [b!]: 60 }, loadingMs);
  const preview = createPreview(createFakeMedia({ video: 30 }), media);
  const onRefused = vi.fn();
  preview.setOnRefused(onRefused);
  preview.show(work());
  await pass(loadingMs / 1000 + 0.1);
  const now = () => ({ song: media.getSource(), at: Math.round(media.getTime() * 10) / 10, plays: media.isPlaying() });
  return { media, preview, onRefused, now };
}
const about = (seconds: number) => expect.closeTo(seconds, 0);

test("the clips play one after the other, and the music stops after the last one", async () => {
  const { preview, now } = await open();
  preview.togglePlay();
  await pass(9.9);
  expect(now()).toEqual({ song: a, at: about(19.9), plays: true });
  await pass(2.1);
  expect(now()).toEqual({ song: b, at: about(2), plays: true });
  await pass(4);
  expect(now().plays).toBe(false);
});

test.each([
  [12, { song: b, at: about(2), plays: true }],
  [3, { song: a, at: about(13), plays: true }],
  [20, { plays: false }],
])("the music follows a seek to %d s", async (to, expected) => {
  const { preview, now } = await open();
  preview.togglePlay();
  await pass(1);
  preview.seek(to);
  await pass(0.2);
  expect(now()).toMatchObject(expected);
});

test("a song that loads slowly starts at the video's current time; a pause in the meantime is kept", async () => {
  const { preview, now } = await open(2_000);
  preview.togglePlay();
  preview.seek(12);
  await pass(2.5);
  expect(now()).toEqual({ song: b, at: about(4.5), plays: true });
  preview.seek(1);
  preview.togglePlay();
  await pass(3);
  expect(now()).toEqual({ song: a, at: about(11), plays: false });
});

test("the music jumps only if it is clearly out of sync", async () => {
  const { media, preview } = await open();
  preview.togglePlay();
  await pass(2);
  const jump = vi.spyOn(media, "setTime");
  media.pause();
  await pass(0.1);
  media.play();
  await pass(1);
  expect(jump).not.toHaveBeenCalled();
  media.pause();
  await pass(0.4);
  media.play();
  await pass(1);
  expect(jump).toHaveBeenCalled();
});

test("new addresses do not interrupt the music, and another song replaces it", async () => {
  const { media, preview, now } = await open();
  preview.togglePlay();
  await pass(3);
  media.setTime(media.getTime() - 0.15);
  const jump = vi.spyOn(media, "setTime");
  preview.show(work(clips.map((clip) => ({ ...clip, uri: clip.uri.replace("cloud/", "cloud/new/") }))));
  await pass(1);
  expect(media.loads).toEqual([a]);
  expect(jump).not.toHaveBeenCalled();
  expect(now()).toEqual({ song: a, at: about(14), plays: true });
  preview.show(work([{ uri: b!, clipStart: 20, clipEnd: 30 }]));
  await pass(1);
  expect(now()).toEqual({ song: b, at: about(25), plays: true });
});

test("the music plays again when the video restarts after its end", async () => {
  const { preview, now } = await open();
  preview.togglePlay();
  preview.seek(29);
  await pass(2);
  preview.togglePlay();
  await pass(2);
  expect(now()).toEqual({ song: a, at: about(12), plays: true });
});

test("a song that broke off continues from its new address", async () => {
  const { media, preview, now } = await open();
  preview.togglePlay();
  await pass(3);
  media.fail();
  preview.show(work([{ ...clips[0]!, uri: a!.replace("?1", "?2") }, ...clips.slice(1)]));
  await pass(1);
  expect(media.loads).toEqual([a, a!.replace("?1", "?2")]);
  expect(now()).toMatchObject({ at: about(14), plays: true });
});

test("if the address of a song has expired, a new one is requested, but only once", async () => {
  const { media, preview, onRefused, now } = await open();
  const withSecond = (uri: string) => work([...clips.slice(0, 2), { ...clips[2]!, uri }]);
  preview.show(withSecond("https://cloud/b.mp3?gone"));
  preview.togglePlay();
  await pass(11);
  expect(onRefused).toHaveBeenCalledOnce();
  preview.show(withSecond("https://cloud/b.mp3?gone too"));
  await pass(1);
  expect([onRefused.mock.calls.length, media.isPlaying()]).toEqual([1, false]);
  preview.show(withSecond(b!));
  await pass(1);
  expect(now()).toMatchObject({ song: b, at: about(3), plays: true });
});
