import { expect, test } from "vitest";

import { buildNormalizedAudioFileName } from "./soundFiles";

test.each([
  ["My Song (Live).MP3", "file:///a.m4a", "my_song_live.mp3"],
  ["My Song (Live).MP3", "file:///a.m4a", "my_song_live_2.mp3"],
  ["音乐.mp3", "", "audio.mp3"],
  ["舞曲.mp3", "", "audio_2.mp3"],
  ["Intro", "https://cloud/x.m4a?token=1.2", "intro.m4a"],
  ["Intro", "", "intro.wav"],
])("on the robot, the song %s gets a simple name that no other song has", (displayName, fileUri, name) => {
  expect(buildNormalizedAudioFileName({ displayName, fileUri, usedFileNames })).toBe(name);
});
const usedFileNames = new Set<string>();
