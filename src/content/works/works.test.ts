import { expect, test } from "vitest";

import { filterUserDanceListByMineTab, normalizeHubDanceType } from "./DanceItem";
import { formatClock, formatDuration, formatTime, parseMmSs } from "./durations";
import { buildOfficialActionListFromHub, buildOfficialDanceListFromHub } from "./officialWorks";
import { hubDanceToWorkItem, officialActionToWorkItem, officialDanceToWorkItem, teachingsOf } from "./toWorkItem";

const video = { has_video: true, video_url: "https://cloud/video.mp4", duration: 205 };
const waltz = {
  ...video,
  dance_name: "waltz",
  display_name: "Waltz",
  display_name_i18n: { en: " Slow Waltz ", zh: "慢华尔兹" },
};
const flip = { ...video, dance_name: "flip", difficulty: "hard", tags: ["Falls", 3, null, ""], safety_distance: 2.5 };

test("the official dances are those that the robot has, in its order and with its ids", () => {
  const robotDances = [
    { id: 7, rc_mapping: " flip " },
    { id: 8, rc_mapping: "unknown" },
    { id: 9, rc_mapping: "waltz" },
    null,
  ];
  const works = buildOfficialDanceListFromHub(robotDances, [waltz, flip], "en-US").map(officialDanceToWorkItem);
  expect(works).toMatchObject([
    { key: "official-7", name: "flip", rcMapping: "flip", difficulty: "hard", tags: ["Falls"], safetyDistance: 2.5 },
    { key: "official-9", name: "Slow Waltz", rcMapping: "waltz", duration: "03:25", difficulty: "", tags: [] },
  ]);
});

test.each([
  ["an empty rc_mapping matches nothing", { rc_mapping: "", motion_name_en: "waltz" }, "console", []],
  [
    "without an rc_mapping, the motion's name counts",
    { rc_mapping: null, motion_name_en: " waltz " },
    "console",
    ["waltz"],
  ],
  ["the editor ignores the motion's name", { motion_name_en: "waltz" }, "editor", []],
  ["the editor leaves out hard works", { rc_mapping: "flip" }, "editor", []],
] as const)("%s", (_, entry, purpose, names) => {
  const dances = buildOfficialDanceListFromHub([entry], [waltz, flip], undefined, purpose);
  expect(dances.map(({ rc_mapping }) => rc_mapping)).toEqual(names);
});

test.each([
  ["no video", { has_video: "true" }],
  ["no web address", { video_url: "file:///etc/passwd" }],
  ["no length", { duration: 0 }],
])("an official work with %s is left out, even if an older row is complete", (_, fault) => {
  expect(buildOfficialDanceListFromHub([{ rc_mapping: "waltz" }], [waltz, { ...waltz, ...fault }])).toEqual([]);
});

test.each([
  ["EN-us", "Wave"],
  ["fr", "挥手"],
  [undefined, "挥手"],
])("in the language %s, a motion is shown as %s, and the robot gets its own name", (language, name) => {
  const rows = [{ ...video, motion_name: "wave_1", display_name_i18n: { en: "Wave", zh: "挥手" } }];
  const [motion] = buildOfficialActionListFromHub([{ motion_index: 3, motion_name_en: "wave_1" }], rows, language);
  expect(officialActionToWorkItem(motion!)).toMatchObject({ key: "official_action-3", name, motionNameEn: "wave_1" });
});

test("all works except imitations count as choreographies", () => {
  const works = ["Video_Imitation", "视频模仿", "舞蹈编排", "default_library", "new kind", 3].map((type, i) => ({
    id: String(i),
    title: "",
    duration: "",
    videoUri: "",
    actionTxtUrl: "https://cloud/action.txt",
    hubDanceType: normalizeHubDanceType(type),
  }));
  expect(filterUserDanceListByMineTab(works, "video_imitation").map(({ id }) => id)).toEqual(["0", "1"]);
  expect(works.map(hubDanceToWorkItem).map(({ source, actionTxtUrl }) => [source, !!actionTxtUrl])).toEqual([
    ["video_imitation", true],
    ["video_imitation", true],
    ["choreography", false],
    ["choreography", false],
    ["choreography", false],
    ["choreography", false],
  ]);
});

test("taught motions are read from flat and from nested rows, the newest first", () => {
  const files = { "temp_teach.csv": { link: "https://cloud/1.csv" }, "video.mp4": "https://cloud/1.mp4" };
  const old = { teaching_name: "a", last_modified: "2026-01-01T00:00:00Z", duration: 12.6 };
  const works = teachingsOf([
    { teaching_name: " " },
    { teaching_name: "undated", files },
    { item: old, files },
    { ...old, teaching_name: "b", display_name: "B", last_modified: "2026-05-01T00:00:00Z", files: [] },
  ]);
  expect(works.map(({ name }) => name)).toEqual(["B", "a", "undated"]);
  expect(works[1]).toEqual({
    key: "manual_teach-a",
    id: "a",
    source: "manual_teach",
    name: "a",
    duration: "00:13",
    videoUri: "https://cloud/1.mp4",
    teachTempFileUrl: "https://cloud/1.csv",
  });
});

test("lengths are shown as minutes and seconds, and read back", () => {
  expect([0.4, 59.5, 6000, 0, "12", NaN].map(formatDuration)).toEqual(["00:00", "01:00", "100:00", "", "", ""]);
  expect([0, 59, 122].map(formatClock)).toEqual(["00:00", "00:59", "02:02"]);
  expect([65.9, 600, 0, -1, Infinity].map(formatTime)).toEqual(["1:05", "10:00", "0:00", "0:00", "0:00"]);
  expect(["03:25", "1:02:03", "a:b", "", "7"].map((text) => parseMmSs(text))).toEqual([205, 0, 0, 0, 0]);
});
