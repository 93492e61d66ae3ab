import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { createFakeMedia } from "@/content/player/fakeMedia";
import { useToastStore } from "@/core/overlays/toastApi";

import { useVoicePlayer } from "./useVoicePlayer";
import { foldedList, type VoiceTone, voiceTones } from "./voiceTones";

beforeEach(() => void vi.useFakeTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const tone = (voice: string, clip: number) => ({ voice, clip }) as VoiceTone;
const [maia, mia, broken] = [tone("Maia", 1), tone("Mia", 2), tone("Alek", 3)];

function open() {
  const media = createFakeMedia({ 1: 3, 2: 3 }, 500);
  const { result } = renderHook(() => useVoicePlayer(media));
  return { media, clips: result.current, now: () => result.current.playing };
}

test("if two voices are requested at once, only the second one is played, until its end", async () => {
  const { media, clips, now } = open();
  act(() => clips.play(maia));
  act(() => clips.play(mia));
  await wait(600);
  expect([now(), media.getSource(), media.isPlaying()]).toEqual(["Mia", 2, true]);
  await wait(3_000);
  expect(now()).toBeUndefined();
});

test.each([
  ["is already playing", 600],
  ["is still loading", 0],
])("after a stop, a clip that %s is not heard", async (_, ms) => {
  const { media, clips, now } = open();
  act(() => clips.play(maia));
  await wait(ms);
  act(clips.stop);
  await wait(600);
  expect([now(), media.isPlaying()]).toEqual([undefined, false]);
});

test("an error is shown only for the latest voice that was requested", async () => {
  const { clips, now } = open();
  act(() => clips.play(broken));
  act(() => clips.play(maia));
  await wait(600);
  expect([now(), useToastStore.getState().toast]).toEqual(["Maia", undefined]);
  act(() => clips.play(broken));
  await wait(600);
  expect([now(), useToastStore.getState().toast?.title]).toEqual([
    undefined,
    "Failed to load voice. Please try again.",
  ]);
});

test.each([
  ["Sohee", ["Maia", "Jennifer", "Sohee"]],
  ["", ["Maia", "Jennifer", "Katerina"]],
  ["Maia", ["Maia", "Jennifer", "Katerina"]],
  ["Ethan", ["Maia", "Jennifer", "Katerina"]],
])("with %j in use, the short list is %j", (current, voices) => {
  expect(foldedList(voiceTones.zefra, current).map(({ voice }) => voice)).toEqual(voices);
});
