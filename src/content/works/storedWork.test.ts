import { beforeAll, beforeEach, expect, test } from "vitest";

import { useUserStore } from "@/core/useUserStore";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import type { SourceMaterial } from "./sourceMaterial";
import {
  buildVideoSegmentDraftsFromSourceMaterial,
  fetchDanceActionNames,
  resolveChoreographHydrateItem,
  resolveVideoImitationActionFiles,
} from "./storedWork";

const LIST = "GET /content/api/v1/mimic-dance/list";
const robotType = "HU_Q73_01";
const userId = ` ${testUser.phonenumber} `;

let cloud: Cloud;
beforeAll(async () => {
  cloud = await startTestCloud();
  useUserStore.getState().setUser(testUser);
  return cloud.stop;
});
beforeEach(() => {
  cloud.recover(LIST);
  cloud.received.length = 0;
});

/** The names for which the server was asked. */
const asked = () => cloud.received.flatMap(({ query }) => query.get("dance_name") ?? []);

test("without a name, the server is not asked", async () => {
  expect(await resolveChoreographHydrateItem(robotType, " ", userId)).toBeUndefined();
  expect(cloud.received).toEqual([]);
});

test("if two works have the same name, the choreography is found", async () => {
  cloud.answer(LIST, ({ query }) => {
    const dance_type = query.get("dance_type");
    return { body: { data: { items: [{ item: null }, { item: { dance_name: "Wave ", dance_type } }] } } };
  });
  expect(await resolveChoreographHydrateItem(robotType, " Wave ", userId)).toMatchObject({
    dance_type: "choreography",
  });
});

test.each([
  ["if the user is not known", "Summer-Party", "", "choreography"],
  ["if the user's lists fail", "HelloAll", userId, "video_imitation"],
])("%s, a work is found in the list of all works", async (_, name, user, dance_type) => {
  cloud.answer(LIST, { status: 500 });
  expect(await resolveChoreographHydrateItem(robotType, name, user)).toMatchObject({ dance_type });
});

test("one request finds all imitations of a choreography, and an imitation without its motion is an error", async () => {
  expect(await resolveVideoImitationActionFiles(robotType, userId, [" ", ""])).toEqual([]);
  expect(asked()).toEqual([]);
  const names = [" HelloAll ", "HelloAll", "", "disco_fever"];
  const files = await resolveVideoImitationActionFiles(robotType, userId, names);
  expect(files).toEqual([{ name: "HelloAll", url: expect.stringMatching(/action\.txt$/) }]);
  expect(asked()).toEqual(["HelloAll,disco_fever"]);
  cloud.answer(LIST, { body: { data: { items: [{ item: { dance_name: "Old" } }] } } });
  await expect(resolveVideoImitationActionFiles(robotType, userId, ["Old"])).rejects.toThrow("missing: Old");
});

const video = [
  { file: "wave__2.mp4", displayLabel: "Wave", timelineDurationSec: 6000.4 },
  { file: "bow.MP4", displayLabel: "Bow", timelineDurationSec: 0 },
];
const files = { "wave__2.mp4": "https://cloud/1", "bow.MP4": { value: "https://cloud/2" } };
const material: SourceMaterial = { version: 1, actionNames: ["a", "b"], video, audio: [] };

test("the robot's names for the segments come from the list of names, or else from the file names", () => {
  const drafts = (actionNames: string[]) =>
    buildVideoSegmentDraftsFromSourceMaterial({ files }, { ...material, actionNames }).map(
      ({ title, duration, libraryActionNames }) => [title, duration, ...libraryActionNames],
    );
  expect(drafts(["a", "b"])).toEqual([
    ["Wave", "100:00", "a"],
    ["Bow", "00:00", "b"],
  ]);
  expect(drafts(["a"]).map(([, , name]) => name)).toEqual(["wave__2", "bow"]);
  const incomplete = { files: { "bow.MP4": "https://cloud/2" } };
  expect(() => buildVideoSegmentDraftsFromSourceMaterial(incomplete, material)).toThrow("missing video: wave__2.mp4");
});

test.each([
  ['["a", 1]', ["a", "1"]],
  ['{ "a": 1 }', []],
  ["<h1>403</h1>", []],
])("reading the action list %s", async (body, names) => {
  cloud.answer("GET /content/files/:key/:name", { headers: { "Content-Type": "text/plain" }, body });
  expect(await fetchDanceActionNames(`${cloud.address}/content/files/1/list`)).toEqual(names);
});
