import { expect, test } from "vitest";

import { getRobotSyncNameSegments } from "./robotSyncNames";
import { parseSourceMaterialJson, serializeSourceMaterial } from "./sourceMaterial";
import {
  allocateUniqueStorageFileName,
  getActionVideoDisplayLabel,
  getAudioTrackDisplayLabel,
  sanitizeHubFileBase,
} from "./storageNames";

const wave = { version: 1 as const, actionNames: ["wave"], video: [], audio: [] };

test("a description is written on one line and read back", () => {
  const text = serializeSourceMaterial(wave);
  expect(text).toBe('{"version":1,"actionNames":["wave"],"video":[],"audio":[]}\n');
  expect(parseSourceMaterialJson(text)).toEqual(wave);
});

test.each([
  ["HTML", "<html>"],
  ["a list", "[]"],
  ["another version", { ...wave, version: "1" }],
  ["a missing list", { ...wave, audio: undefined }],
  ["a segment with names of its own", { ...wave, video: [{ file: "a.mp4", actionNames: [] }] }],
  ["an empty segment", { ...wave, video: [null] }],
])("%s is refused as a description", (_, content) => {
  expect(parseSourceMaterialJson(typeof content === "string" ? content : JSON.stringify(content))).toBeUndefined();
});

test.each([
  ["  a/b:c  ", "a-b-c"],
  ["one\ttwo", "one-two"],
  ["one \u3000 two", "one two"],
  ["- .name. -", "name"],
  ["...", "clip"],
  ["///", "clip"],
])("the name %j is stored as %j", (base, name) => {
  expect(sanitizeHubFileBase(base)).toBe(name);
});

test("each file of an export has a name that no other file has", () => {
  const used = new Set<string>();
  const name = (base: string, extension: string) => allocateUniqueStorageFileName(base, extension, used);
  expect([name("a", "mp4"), name("a", ".mp3"), name("a", "mp4"), name("A", "mp4")]).toEqual([
    "a.mp4",
    "a.mp3",
    "a__2.mp4",
    "A.mp4",
  ]);
});

test("labels are names without file extensions", () => {
  expect(getAudioTrackDisplayLabel("Song.MP3")).toBe("Song");
  expect(getAudioTrackDisplayLabel(".mp3")).toBe(".mp3");
  expect(getActionVideoDisplayLabel({ title: "Wave.mp4" })).toBe("Wave");
  expect(getActionVideoDisplayLabel({ title: "Wave", motionNameCn: "" })).toBe("video");
});

const official = { kind: "action", origin: "official" } as const;
const mine = { kind: "dance", origin: "mine" } as const;
test.each([
  [{ title: "T", libraryActionNames: [" a ", "", "b"] }, ["a", "b"]],
  [{ title: "T", libraryActionNames: [" "] }, []],
  [{ title: " ", motionNameCn: "挥手" }, ["挥手"]],
  [{ title: " ", motionNameCn: "挥手", type: "dance" as const }, []],
  [{ title: "wave", material: official, nameForActionList: "other" }, ["wave"]],
  [{ title: "Dance", material: { ...official, kind: "dance" as const }, nameForActionList: "rc_1" }, ["rc_1"]],
  [{ title: "Mine", material: mine }, ["Mine"]],
  [{ title: "Mine", material: mine, nameForActionList: "" }, []],
])("for %j, the robot gets %j", (item, names) => {
  expect(getRobotSyncNameSegments(item)).toEqual(names);
});
