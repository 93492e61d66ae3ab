import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFakeMedia } from "@/content/preview/fakeMedia";

import { createFilm } from "./createFilm";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** A film of a minute, half a second after it was opened. */
async function open(address = "first") {
  const player = createFakeMedia({ first: 60, second: 60 }, 100);
  const network = { isStuck: false, buffered: -1 };
  const media = {
    ...player,
    isPlaying: () => network.isStuck || player.isPlaying(),
    getBuffered: () => network.buffered,
  };
  const film = createFilm(media);
  const onBroken = vi.fn();
  film.watch(onBroken);
  film.show(address);
  expect(film.store.getState()).toEqual({ time: 0, length: 0, isPlaying: true, isLoading: true });
  await pass(600);
  /** What the user sees: whole seconds, and whether it plays or waits. */
  const shown = () => {
    const { time, isPlaying, isLoading } = film.store.getState();
    return `${Math.floor(time)} ${isLoading ? "loading" : isPlaying ? "playing" : "paused"}`;
  };
  return { film, player, network, onBroken, shown };
}

test("a film that stands still for a second is loading, until it has moved on", async () => {
  const { player, network, shown } = await open();
  await pass(5_000);
  expect(shown()).toBe("5 playing");
  network.isStuck = true;
  player.pause();
  await pass(800);
  expect(shown()).toBe("5 playing");
  await pass(500);
  expect(shown()).toBe("5 loading");
  network.isStuck = false;
  player.play();
  await pass(400);
  expect(shown()).toBe("5 playing");
});

test("a film without anything left to play is loading at once, on a player that calls that a pause", async () => {
  const { player, network, shown } = await open();
  await pass(2_000);
  network.buffered = 0;
  player.pause();
  await pass(200);
  expect(shown()).toBe("2 loading");
  network.buffered = 30;
  player.play();
  await pass(400);
  expect(shown()).toBe("2 playing");
});

test("what the user, a call or the film's end has paused does not count as loading", async () => {
  const { film, player, shown } = await open();
  await pass(2_000);
  player.pause();
  await pass(3_000);
  expect(shown()).toBe("2 paused");
  // The call is over.
  player.play();
  await pass(1_000);
  expect(shown()).toBe("3 playing");
  film.togglePlay();
  await pass(3_000);
  expect(shown()).toBe("3 paused");
  film.seek(59);
  await pass(3_000);
  expect(shown()).toBe("60 paused");
  film.togglePlay();
  await pass(1_500);
  expect(shown()).toBe("1 playing");
});

test("a finger on the bar holds the film, and takes it along unless the system takes the finger away", async () => {
  const { film, player, shown } = await open();
  film.hold(20);
  await pass(3_000);
  expect([shown(), player.isPlaying()]).toEqual(["20 playing", false]);
  film.letGo();
  expect(shown()).toBe("0 playing");
  await pass(1_000);
  expect(shown()).toBe("1 playing");
  film.hold(20);
  film.seek(30);
  expect(shown()).toBe("30 loading");
  await pass(1_000);
  expect(shown()).toBe("31 playing");

  film.togglePlay();
  film.hold(10);
  film.letGo();
  await pass(1_000);
  expect(shown()).toBe("31 paused");
});

test("a touch on the bar before the length is known pauses the film at its beginning", async () => {
  const player = createFakeMedia({ first: 60 }, 500);
  const film = createFilm(player);
  film.watch(() => {});
  film.show("first");
  film.hold(0);
  film.seek(0);
  await pass(2_000);
  expect(film.store.getState()).toEqual({ time: 0, length: 60, isPlaying: false, isLoading: false });
  expect(player.isPlaying()).toBe(false);
});

test("a film that was paused before it came in is waited for again after the next press", async () => {
  const player = createFakeMedia({ first: 60 }, 5_000);
  const film = createFilm(player);
  film.watch(() => {});
  film.show("first");
  film.togglePlay();
  expect(film.store.getState()).toMatchObject({ isPlaying: false, isLoading: false });
  film.togglePlay();
  await pass(1_000);
  expect(film.store.getState()).toMatchObject({ isPlaying: true, isLoading: true });
  await pass(5_000);
  expect(film.store.getState()).toMatchObject({ isPlaying: true, isLoading: false });
});

test("another address alone changes nothing; after a failure, the next press has the film asked for anew", async () => {
  const { film, player, onBroken, shown } = await open();
  await pass(5_000);
  film.show("second");
  await pass(1_000);
  expect([shown(), player.loads]).toEqual(["6 playing", ["first"]]);
  // The newer one is at hand.
  player.fail();
  await pass(1_000);
  expect([shown(), player.loads]).toEqual(["7 playing", ["first", "second"]]);

  player.fail();
  await pass(2_000);
  expect([shown(), onBroken.mock.calls.length]).toEqual(["7 paused", 0]);
  film.togglePlay();
  expect([shown(), onBroken.mock.calls.length]).toEqual(["7 loading", 1]);
  film.show("second");
  await pass(1_200);
  expect([shown(), player.loads.length]).toEqual(["8 playing", 3]);
});

test("an address that is out of date from the beginning gives way to the next one by itself", async () => {
  const { film, shown } = await open("expired");
  expect(shown()).toBe("0 paused");
  film.show("second");
  await pass(1_500);
  expect(shown()).toBe("1 playing");
});
