import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useUserStore } from "@/core/useUserStore";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { textFile } from "../../../simulator/cloud/content/media";
import type { Files } from "../../../simulator/cloud/content/storage";
import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { readDescription, withDescription } from "./description";
import { hubDanceToWorkItem } from "./toWorkItem";
import { loadChoreographUserWorks, loadDanceUserWorks } from "./userWorks";

const query = { robotType: "HU_Q73_01", userId: testUser.phonenumber };

let cloud: Cloud;
beforeAll(async () => {
  cloud = await startTestCloud();
  useUserStore.getState().setUser(testUser);
  return cloud.stop;
});
beforeEach(() => {
  cloud.content.works.clear();
  cloud.received.length = 0;
});

let changes = 0;
type Material = { version?: number; actionNames?: string[]; video?: object[]; audio?: object[] };

/** Stores a work with these files. `material` is its description. */
function store(names: string[], material?: Material, duration?: number) {
  const files: Files = new Map(names.map((name) => [name, textFile("a.txt", name)]));
  if (material) files.set("source_material.txt", textFile("a.txt", JSON.stringify({ version: 1, ...material })));
  const name = `work ${cloud.content.works.size}`;
  const modifiedAt = new Date(++changes).toISOString();
  const [owner] = cloud.accounts.accounts;
  cloud.content.works.add({
    owner: owner!,
    robotType: query.robotType,
    kind: "choreography",
    name,
    displayName: ` ${name} `,
    modifiedAt,
    duration,
    files,
  });
}
/** The first of the user's works, as its preview shows it. */
async function describedWork() {
  const [dance] = await loadDanceUserWorks(query);
  expect(cloud.received.filter(({ path }) => path.endsWith("source_material.txt"))).toEqual([]);
  const work = hubDanceToWorkItem(dance!);
  return withDescription(work, await readDescription(work.undescribedFiles!));
}
/** The file names in these addresses, which are new in each reply. */
const namesOf = (addresses?: string[]) => addresses?.map((address) => address.split("/").at(-1));

const videos = [{ file: "b.mp4" }, { file: "gone.mp4" }, { file: "a.mp4" }, {}];
test.each([
  ["several videos, as described", ["a.mp4", "b.mp4"], { video: videos }, "b.mp4", ["b.mp4", "a.mp4"]],
  ["one video", ["a.mp4", "b.mp4"], { video: [{ file: "b.mp4" }] }, "b.mp4", undefined],
  ["another version of the description", ["a.mp4", "video.mp4"], { version: 2, video: videos }, "a.mp4", undefined],
  ["no description", ["b.MP4", "action.txt"], undefined, "b.MP4", undefined],
])("the videos of a work with %s", async (_, files, material, video, all) => {
  store(files, material, 75);
  const work = await describedWork();
  expect(work).toMatchObject({ name: "work 0", duration: "01:15", source: "choreography" });
  expect([namesOf([work.videoUri!]), namesOf(work.videoUriList)]).toEqual([[video], all]);
});

test("the editor ignores an incomplete description", async () => {
  store(["a.mp4", "b.mp4"], { actionNames: [], video: [{ file: "b.mp4" }], audio: [] }, 75);
  store(["a.mp4", "b.mp4"], { video: videos }, 75);
  const { dances, total } = await loadChoreographUserWorks(query);
  expect(dances.map(({ videoUri }) => namesOf([videoUri]))).toEqual([["a.mp4"], ["b.mp4"]]);
  expect(total).toBe(2);
});

test("each song plays the part that the description says", async () => {
  const song = (clipStartSec?: unknown, clipEndSec?: unknown, timelineDurationSec?: unknown, file = "a.mp3") => ({
    file,
    clipStartSec,
    clipEndSec,
    timelineDurationSec,
  });
  const audio = [song(-2, 3), song(5, 3, 4), song(5, 3), song("1", 2), song(0, 9, 9, "gone.mp3"), song()];
  store(["a.mp4", "a.mp3"], { audio }, 75);
  const work = await describedWork();
  expect(work.musicClips?.map(({ clipStart, clipEnd }) => [clipStart, clipEnd])).toEqual([
    [0, 3],
    [5, 9],
    [0, 2],
  ]);
});

test("at most six videos are measured at the same time, and only once unless the work has changed", async () => {
  const media = simulateMedia((address) => (address.includes("broken") ? 0 : 12.6));
  for (let i = 0; i < 20; i++) store([i % 4 ? "a.mp4" : "broken.mp4"], { video: [{ file: "a.mp4" }] });
  const onListed = vi.fn();
  const works = await loadDanceUserWorks(query, {}, onListed);
  expect(onListed.mock.lastCall![0]).toHaveLength(20);
  expect(works.map(({ duration }) => duration)).toEqual(Array(15).fill("00:13"));
  expect(media.most).toBeLessThanOrEqual(6);
  expect(media.count).toBe(20);
  const [, second] = cloud.content.works;
  second!.modifiedAt = new Date(++changes).toISOString();
  const again = await loadDanceUserWorks(query);
  expect(again.map(({ duration }) => duration)).toEqual(works.map(({ duration }) => duration));
  // The five broken videos are tried again.
  expect(media.count).toBe(20 + 1 + 5);
});

/**
 * The test environment cannot play videos. This function makes each video report its length after a moment. A video
 * with the length 0 cannot be played.
 */
function simulateMedia(lengthOf: (address: string) => number) {
  const media = { count: 0, most: 0, loading: 0 };
  Object.defineProperties(HTMLMediaElement.prototype, {
    pause: { value() {} },
    load: { value() {} },
    src: {
      set(address: string) {
        media.count++;
        media.most = Math.max(media.most, ++media.loading);
        setTimeout(() => {
          media.loading--;
          Object.defineProperty(this, "duration", { value: lengthOf(address) });
          this.dispatchEvent(new Event(lengthOf(address) ? "loadeddata" : "error"));
        }, 20);
      },
    },
  });
  return media;
}
