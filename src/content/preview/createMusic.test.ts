import { beforeEach, expect, test, vi } from "vitest";

import { createMusic } from "./createMusic";
import { createFakeMedia } from "../player/fakeMedia";

beforeEach(() => void vi.useFakeTimers());

const clips = [
  { uri: "https://cloud/a.mp3?1", clipStart: 10, clipEnd: 20 },
  { uri: "https://cloud/none.mp3", clipStart: 5, clipEnd: 5 },
  { uri: "https://cloud/b.mp3?1", clipStart: 0, clipEnd: 5 },
];
const [a, , b] = clips.map(({ uri }) => uri);

/** The music of a film whose time the test sets with `pass` and `seek`. */
async function open(loadingMs = 0) {
  const media = createFakeMedia({ [a!]: 60, [a!.replace("?1", "?2")]: 60, [b!]: 60 }, loadingMs);
  let time = 0;
  const music = createMusic(media, () => time);
  music.setClips("work", clips);
  const pass = async (seconds: number, plays = true) => {
    for (let i = 0; i < seconds * 10; i++) {
      await vi.advanceTimersByTimeAsync(100);
      if (plays) time += 0.1;
      music.setTime(time);
    }
  };
  const seek = (to: number) => {
    time = to;
    music.seek(to);
  };
  const returnToStart = () => {
    time = 0;
    music.setTime(0);
  };
  const now = () => ({ song: media.getSource(), at: Math.round(media.getTime() * 10) / 10, plays: media.isPlaying() });
  await pass(loadingMs / 1000, false);
  return { media, music, pass, seek, returnToStart, now };
}

test("the clips play one after the other, and the music stops after the last one", async () => {
  const { music, pass, now } = await open();
  music.setPlaying(true);
  await pass(9.9);
  expect(now()).toEqual({ song: a, at: 19.9, plays: true });
  await pass(2.1);
  expect(now()).toMatchObject({ song: b, plays: true });
  expect(now().at).toBeCloseTo(2, 0);
  await pass(4);
  expect(now().plays).toBe(false);
});

test.each([
  [12, { song: b, at: 2, plays: true }],
  [3, { song: a, at: 13, plays: true }],
  [20, { plays: false }],
])("the music follows a seek to %d s", async (to, expected) => {
  const { music, seek, now } = await open();
  music.setPlaying(true);
  seek(to);
  await vi.advanceTimersByTimeAsync(0);
  expect(now()).toMatchObject(expected);
});

test("a song that loads slowly starts at the film's current time; a pause in the meantime is kept", async () => {
  const { music, pass, seek, now } = await open(2_000);
  music.setPlaying(true);
  seek(1);
  await pass(2.5);
  expect(now().at).toBeCloseTo(13.5, 0);
  seek(12);
  music.setPlaying(false);
  await pass(3, false);
  expect(now()).toMatchObject({ song: b, at: 2, plays: false });
});

test("the music is corrected only if it is clearly out of sync", async () => {
  const { media, music, pass, now } = await open();
  music.setPlaying(true);
  await pass(2);
  media.setTime(media.getTime() - 0.2);
  await pass(1.5);
  expect(now().at).toBeCloseTo(13.3, 1);
  media.setTime(media.getTime() - 0.5);
  await pass(1.5);
  expect(now().at).toBeCloseTo(15, 1);
});

test("new addresses do not interrupt the music; it restarts when the film returns to its start", async () => {
  const { media, music, pass, now } = await open();
  music.setPlaying(true);
  await pass(3);
  music.setClips(
    "work",
    clips.map((clip) => ({ ...clip, uri: clip.uri.replace("cloud/", "cloud/new/") })),
  );
  await pass(1);
  expect(media.loads).toEqual([a]);
  expect(now().at).toBeCloseTo(14, 0);
  music.setTime(0);
  await vi.advanceTimersByTimeAsync(0);
  expect(media.loads).toHaveLength(2);
});

test("after a seek to the end of the film, the music plays again when the film restarts", async () => {
  const { music, pass, seek, returnToStart, now } = await open();
  music.setPlaying(true);
  seek(14.9);
  await pass(0.1);
  music.setPlaying(false);
  returnToStart();
  await pass(1, false);
  music.setPlaying(true);
  await pass(2);
  expect(now()).toEqual({ song: a, at: 12, plays: true });
});

test("a song that broke off continues from its new address", async () => {
  const { media, music, pass, now } = await open();
  music.setPlaying(true);
  await pass(3);
  media.fail();
  media.pause();
  // The same file with a new signature in its address.
  music.setClips("work", [{ ...clips[0]!, uri: a!.replace("?1", "?2") }, ...clips.slice(1)]);
  await pass(1);
  expect(media.loads).toEqual([a, a!.replace("?1", "?2")]);
  expect(now()).toMatchObject({ at: expect.closeTo(14, 0), plays: true });
});

test("if the address of a song has expired, a new one is requested, but only once", async () => {
  const { media, music, pass, now } = await open();
  const onRefused = vi.fn();
  music.watch(onRefused);
  const withSecond = (uri: string) => [...clips.slice(0, 2), { ...clips[2]!, uri }];
  music.setClips("work", withSecond("https://cloud/b.mp3?gone"));
  music.setPlaying(true);
  await pass(11);
  expect(onRefused).toHaveBeenCalledOnce();
  music.setClips("work", withSecond("https://cloud/b.mp3?gone too"));
  await pass(1);
  expect([onRefused.mock.calls.length, media.isPlaying()]).toEqual([1, false]);
  music.setClips("work", withSecond(b!));
  await pass(1);
  expect(now()).toMatchObject({ song: b, at: expect.closeTo(3, 0), plays: true });
});
