import { expect, test } from "vitest";

import { cutOf } from "@/content/robot-files/audioClip";

import { createTracks } from "./createTracks";
import { actionSegmentsOf, audioSegmentsOf, clipOf, computeHalfSegmentInsertIndex, type MusicItem } from "./track";

const song = (id: string, fields: Partial<MusicItem> = {}): MusicItem => ({
  id,
  name: `${id}.mp3`,
  uri: id,
  ...fields,
});
const action = (id: string, duration: string) =>
  ({ id, title: id, duration, type: "mp4", videoUri: id, material: { kind: "action", origin: "official" } }) as const;

test.each([
  [[4, 6], 1.9, 0],
  [[4, 6], 2, 1],
  [[4, 6], 5, 1],
  [[4, 6], 7, 2],
  [[4, 6], 10, 2],
  [[4, 6], -1, 0],
  [[0, 5], 0, 1],
  [[], 3, 0],
])("among clips of %j s, an item that is inserted at %d s gets the index %d", (durations, time, index) => {
  expect(computeHalfSegmentInsertIndex(durations, time)).toBe(index);
});

test.each<[string, Partial<MusicItem>, number, [number, number][]]>([
  ["at its very beginning", { duration: 10 }, 0.1, [[0, 10]]],
  [
    "near its beginning",
    { duration: 10 },
    0.15,
    [
      [0, 0.15],
      [0.15, 10],
    ],
  ],
  ["at its end", { duration: 10 }, 9.9, [[0, 10]]],
  ["beyond its end", { duration: 10 }, 12, [[0, 10]]],
  [
    "that was cut before",
    { clipStart: 30, clipEnd: 50, sourceDuration: 90 },
    5,
    [
      [30, 35],
      [35, 50],
    ],
  ],
])("cutting a song %s", (_, fields, time, expected) => {
  const { store, insertMusic, cut } = createTracks();
  insertMusic(song("a", fields), 0);
  cut(time);
  const { music, selected } = store.getState();
  expect(music.map(({ clipStart = 0, clipEnd = 10 }) => [clipStart, clipEnd])).toEqual(expected);
  expect(selected?.id).toBe(expected.length > 1 ? music[1]!.id : undefined);
});

test("only the user's changes since the latest export are unsaved", () => {
  const tracks = createTracks();
  const { hasUnsavedChanges } = tracks;
  expect(hasUnsavedChanges()).toBe(false);
  tracks.reopen(
    { name: "Party", robotType: "" },
    { music: [song("a", { duration: 5 })], actions: [action("wave", "00:04")] },
  );
  tracks.correctAction("wave", { duration: "00:05" });
  expect(hasUnsavedChanges()).toBe(false);
  tracks.select({ track: "actions", id: "wave" });
  tracks.removeSelected();
  expect(hasUnsavedChanges()).toBe(true);
  tracks.markStored();
  expect(hasUnsavedChanges()).toBe(false);
  tracks.removeFile("a");
  // Empty tracks have nothing to save.
  expect(hasUnsavedChanges()).toBe(false);
});

test("clips follow each other without gaps, and a clip of unknown length takes no time", () => {
  const starts = actionSegmentsOf([action("a", "00:04"), action("b", "--:--"), action("c", "01:02")]);
  expect(starts.map(({ startTime, duration }) => [startTime, duration])).toEqual([
    [0, 4],
    [4, 0],
    [4, 62],
  ]);
  const halves = audioSegmentsOf([song("a", { clipEnd: 3 }), song("a", { clipStart: 3, sourceDuration: 10 })]);
  expect(halves.map(({ startTime, duration }) => [startTime, duration])).toEqual([
    [0, 3],
    [3, 10],
  ]);
});

test.each<[Partial<MusicItem>, ReturnType<typeof cutOf>]>([
  [{ duration: 60 }, undefined],
  [{ clipEnd: 59.97, sourceDuration: 60 }, undefined],
  [
    { clipEnd: 30, sourceDuration: 60 },
    { start: 0, end: 30 },
  ],
  [
    { clipStart: 12.4, clipEnd: 30.6 },
    { start: 12.4, end: 30.6 },
  ],
  [{}, undefined],
])("for the robot, music with %j is cut to %j", (fields, cut) => {
  expect(cutOf(clipOf(song("a", fields)))).toEqual(cut);
});
