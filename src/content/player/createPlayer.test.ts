import { beforeEach, expect, test, vi } from "vitest";

import { createPlayer } from "./createPlayer";
import { createFakeMedia } from "./fakeMedia";

beforeEach(() => void vi.useFakeTimers());

const lengths = { wave: 4, bow: 3, disco: 60, song: 60, tune: 60 };
const video = (uri: string, length: number) => ({ id: uri, uri, length });
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1_000);

/** Creates a playback of these videos and songs. `now` returns what can be seen and heard. */
async function open(videos: [string, number][], songs: [string, number, from?: number][], loadingMs = 0) {
  const pair = (loadingMs = 0) => [createFakeMedia(lengths, loadingMs), createFakeMedia(lengths, loadingMs)] as const;
  const players = { videos: pair(loadingMs), songs: pair() };
  const onBroken = vi.fn();
  const onVideoLength = vi.fn();
  const playback = createPlayer(players, { endMargin: 0.12, onBroken, onVideoLength });
  const setTracks = (videos: [string, number][], songs: [string, number, from?: number][]) =>
    playback.setTracks(
      videos.map((clip) => video(...clip)),
      songs.map(([uri, length, from = 0]) => ({ ...video(uri, length), from })),
    );
  setTracks(videos, songs);
  await pass(loadingMs / 1_000 + 0.1);
  const round = (time: number) => Math.round(time * 10) / 10;
  return {
    playback,
    setTracks,
    onBroken,
    onVideoLength,
    players: [...players.videos, ...players.songs],
    now() {
      const { time, isPlaying } = playback.store.getState();
      const seen = playback.videos.view.getState().shown;
      const heard = players.songs.find((player) => player.isPlaying());
      return {
        time: round(time),
        isPlaying,
        video: seen && [seen.getSource(), round(seen.getTime())],
        song: heard && [heard.getSource(), round(heard.getTime())],
      };
    },
  };
}

test("each clip fills its time: a longer video is cut, a shorter one keeps its last picture, a missing one is black", async () => {
  const { playback, onBroken, now } = await open(
    [
      ["disco", 2],
      ["bow", 5],
      ["lost", 2],
      ["wave", 1],
    ],
    [],
  );
  playback.play();
  await pass(1);
  expect(now()).toMatchObject({ time: 1, video: ["disco", 1] });
  const about = (seconds: number) => expect.closeTo(seconds, 0);
  await pass(2);
  expect(now()).toMatchObject({ time: about(3), video: ["bow", about(1)] });
  await pass(3);
  expect(now()).toMatchObject({ time: about(6), video: ["bow", 3] });
  await pass(2);
  expect(now()).toMatchObject({ time: about(8), video: undefined });
  expect(onBroken).toHaveBeenCalledWith("videos", expect.objectContaining({ id: "lost" }));
  await pass(1.5);
  expect(now()).toMatchObject({ time: about(9.5), video: ["wave", about(0.5)] });
  await pass(1);
  expect(now()).toMatchObject({ time: 10, isPlaying: false });
});

test("the music starts and ends with the videos, and changes songs on time", async () => {
  const { playback, now } = await open(
    [["disco", 10]],
    [
      ["song", 4, 20],
      ["tune", 30],
    ],
  );
  playback.play();
  await pass(2);
  expect(now()).toMatchObject({ time: 2, song: ["song", 22] });
  await pass(4);
  expect(now()).toMatchObject({ time: 6, song: ["tune", 2] });
  await pass(5);
  expect(now()).toMatchObject({ time: 10, isPlaying: false, song: undefined });
  playback.togglePlay();
  await pass(1);
  expect(now()).toMatchObject({ time: 1, isPlaying: true, song: ["song", 21] });
});

test("there is no music while a finger drags the video; it continues when the finger rests", async () => {
  const { playback, now } = await open([["disco", 60]], [["song", 60]]);
  playback.play();
  await pass(1);
  for (const time of [10, 11, 12]) {
    playback.seekLive(time);
    await pass(0.09);
    expect(now()).toMatchObject({ video: ["disco", time + 0.1], song: undefined });
  }
  await pass(0.1);
  expect(now().song).toEqual(["song", 12.2]);
});

test("while a video waits for data, the time and the music stand still", async () => {
  const { playback, now } = await open(
    [
      ["disco", 1],
      ["wave", 4],
    ],
    [["song", 20]],
    3_000,
  );
  playback.play();
  await pass(2);
  expect(now()).toMatchObject({ time: 1, song: undefined });
  await pass(2.5);
  expect(now().time).toBeGreaterThan(1);
  expect(now().song![1]).toBeCloseTo(now().time, 0);
});

test("without videos, the music determines the time", async () => {
  const { playback, setTracks, now } = await open(
    [],
    [
      ["song", 3],
      ["tune", 3],
    ],
  );
  playback.play();
  await pass(4);
  expect(now()).toMatchObject({ time: 4, song: ["tune", 1] });
  playback.pause();
  // As soon as there is a video, it determines the time.
  setTracks(
    [["disco", 10]],
    [
      ["song", 3],
      ["tune", 3],
    ],
  );
  playback.play();
  await pass(1);
  expect(now()).toMatchObject({ time: 5, video: ["disco", 5] });
  setTracks(
    [],
    [
      ["song", 3],
      ["tune", 3],
    ],
  );
  await pass(0.5);
  expect(now()).toMatchObject({ isPlaying: true, song: ["tune", expect.closeTo(2.5, 0)] });
  await pass(1);
  expect(now()).toMatchObject({ time: 6, isPlaying: false });
});

test.each([
  [9.9, 0],
  [9.8, 9.8],
  [15, 0],
])("playing at %d s of ten starts at %d s", async (at, begins) => {
  const { playback, now } = await open([["disco", 10]], [["song", 30]]);
  playback.seek(at);
  playback.play();
  await pass(0.05);
  expect(now().time).toBeCloseTo(begins, 0);
  expect(now().isPlaying).toBe(true);
});

test("if the timeline becomes shorter, the playhead moves to its end; if it becomes longer, playback continues from there", async () => {
  const { playback, setTracks, now } = await open([["disco", 10]], []);
  playback.seek(8);
  setTracks([["disco", 5]], []);
  expect(now()).toMatchObject({ time: 5, isPlaying: false });
  playback.seek(4.5);
  playback.play();
  await pass(1);
  expect(now()).toMatchObject({ time: 5, isPlaying: false });
  setTracks(
    [
      ["disco", 5],
      ["wave", 4],
    ],
    [],
  );
  playback.play();
  await pass(1);
  expect(now()).toMatchObject({ time: 6, video: ["wave", 1] });
  setTracks([], []);
  expect(now()).toMatchObject({ time: 0, isPlaying: false });
});

test("the time does not run back if a video is slightly late", async () => {
  const { playback, players } = await open([["disco", 10]], []);
  playback.play();
  await pass(2);
  players[0]!.setTime(1.9);
  await pass(0.05);
  expect(playback.store.getState().time).toBe(2);
});

test("a clip that becomes shorter while it plays ends earlier", async () => {
  const { playback, setTracks, now } = await open([["disco", 10]], []);
  playback.play();
  await pass(2);
  setTracks(
    [
      ["disco", 4],
      ["wave", 4],
    ],
    [],
  );
  await pass(3);
  expect(now()).toMatchObject({ time: 5, video: ["wave", 1] });
});

test("a video that does not report its length keeps the known one", async () => {
  const { playback, players, onVideoLength, setTracks } = await open([["disco", 10]], []);
  expect(onVideoLength).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: "disco" }), 60);
  for (const player of players) player.getLength = () => 0;
  setTracks([["wave", 4]], []);
  await pass(0.1);
  expect(playback.videos.view.getState().shown?.getSource()).toBe("wave");
  expect(onVideoLength).toHaveBeenCalledOnce();
});

test("pausing does not use the players after their release", async () => {
  const { playback, players } = await open([["disco", 10]], [["song", 10]]);
  playback.play();
  await pass(1);
  playback.release();
  const pauses = players.map((player) => vi.spyOn(player, "pause"));
  playback.pause();
  for (const pause of pauses) expect(pause).not.toHaveBeenCalled();
});
