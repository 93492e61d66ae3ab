import { File } from "node:buffer";

import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import type { Call } from "../../../simulator/service";
import { ownAddress } from "../../../vitest.cloud";
import { startSimulated, toastNow } from "../run/simulated";
import {
  deleteDanceLibrary,
  exportToDanceLibrary,
  exportToTeachingLibrary,
  fetchHubUserMimicDanceListWithTotal,
  fetchHubUserMotionList,
  findDanceLibraryItemByName,
} from "./contentApi";
import {
  cancelGenerateList,
  deleteGenerateList,
  getGenerateDetail,
  getGenerateList,
  uploadVideo,
} from "./videoToMotionApi";

const robotType = "HU_Q73_01";
let { robot, cloud }: Awaited<ReturnType<typeof startSimulated>> = {} as never;
let video: string;
beforeAll(async () => {
  // The test environment has its own `FormData` and `File`, which `fetch` cannot send.
  const form = await new Response(new URLSearchParams()).formData();
  vi.stubGlobal("FormData", form.constructor);
  vi.stubGlobal("File", File);
  const simulated = await startSimulated();
  ({ robot, cloud } = simulated);
  video = cloud.content.storage.addressOf({ headers: { host: `${ownAddress}:7100` } } as Call, "video", {
    type: "video/mp4",
    read: () => Buffer.from("video"),
  });
  return simulated.stop;
});
beforeEach(() => void (cloud.received.length = 0));

/** The parts of the latest form that the cloud has received, in order. */
const form = () =>
  [...String(cloud.received.at(-1)!.bytes).matchAll(/name="(\w+)"(?:; filename="(.*?)")?[^]*?\r\n\r\n(.*)/g)].map(
    ([, name, file, value]) => `${name}=${file ?? value}`,
  );

const parts = ["robot_type=HU_Q73_01", "dance_name=Wave 1"];
test.each([
  ["video/mp4", { durationSeconds: 0 }, ["video.mp4", "false", "video_imitation"], ["duration=0"]],
  ["audio/mpeg", { durationSeconds: NaN, overwrite: true }, ["action.txt", "true", "video_imitation"], []],
  [
    "video/mp4",
    { filePath: "wave.mp4", danceType: "choreography" } as const,
    ["wave.mp4", "false", "choreography"],
    [],
  ],
])(
  "what is sent with a file of the type %s and the options %j",
  async (type, options, [path, overwrite, kind], more) => {
    await exportToDanceLibrary("Wave 1", robotType, { address: video, name: "a.bin", type }, options);
    const told = [`file_path=${path}`, `overwrite=${overwrite}`, `dance_type=${kind}`, ...more, "file=a.bin"];
    expect(form()).toEqual([...parts, ...told]);
  },
);

test("a file that cannot be read is not sent, and the user is told", async () => {
  const file = { address: `${cloud.address}/none`, name: "a.mp4", type: "video/mp4" };
  await expect(exportToDanceLibrary("Wave", robotType, file)).rejects.toThrow("Request failed");
  expect(toastNow()).toBe("Request failed");
  expect(cloud.received.map(({ path }) => path)).toEqual(["/none"]);
});

test("a taught motion is stored, but replaces another one only if told to, and never with an empty file", async () => {
  const recording = "/imptdata/teaching_playback/temp_teach.csv";
  const teaching = { robot_type: robotType, teaching_name: "Fold", filePath: "temp_teach.csv" };
  robot.files.files.set(recording, Buffer.from("1,2\r\n"));
  await exportToTeachingLibrary(teaching);
  const told = ["file_path=temp_teach.csv", "display_name=Fold", "overwrite=false", "duration=0", "file=Fold.csv"];
  expect(form()).toEqual(["robot_type=HU_Q73_01", "teaching_name=Fold", ...told]);
  await expect(exportToTeachingLibrary(teaching)).rejects.toThrow("file exists");
  await exportToTeachingLibrary({ ...teaching, overwrite: true });

  robot.files.files.set(recording, Buffer.from(""));
  cloud.received.length = 0;
  await expect(exportToTeachingLibrary({ ...teaching, overwrite: true })).rejects.toThrow();
  expect(cloud.received).toEqual([]);
});

test.each([
  [{ data: { items: [{}, {}, null], total: 12 } }, 2, 12],
  [{ data: { items: [{}, {}] } }, 2, 2],
  [{ data: { items: null } }, 0, 0],
])("the number of works and the total in the reply %j", async (body, count, total) => {
  cloud.answer("GET /content/api/v1/mimic-dance/list", { body });
  const result = await fetchHubUserMimicDanceListWithTotal({ robotType, userId: "1", danceName: " ", danceType: "" });
  expect([result.rows.length, result.total]).toEqual([count, total]);
  expect(String(cloud.received.at(-1)!.query)).toBe(
    "robot_type=HU_Q73_01&user_id=1&page=1&page_size=500&with_video_url=true",
  );
});

test("the user's motions are asked for page by page", async () => {
  cloud.answer("GET /content/api/v1/motion/list", { body: { data: { items: [{ item: { dance_name: "Bow" } }] } } });
  expect(await fetchHubUserMotionList({ robotType, userId: "1", page: 2 })).toEqual([{ item: { dance_name: "Bow" } }]);
  expect(String(cloud.received.at(-1)!.query)).toBe(
    "robot_type=HU_Q73_01&user_id=1&page=2&page_size=500&with_video_url=true",
  );
});

test.each([
  ["list", () => fetchHubUserMimicDanceListWithTotal({ robotType, userId: "1" })],
  ["list-merged", () => findDanceLibraryItemByName(robotType, "Summer-Party")],
])("a reply without data is an error, not an empty list: %s", async (name, call) => {
  cloud.answer(`GET /content/api/v1/mimic-dance/${name}`, { body: { code: 500, message: "busy" } });
  await expect(call()).rejects.toThrow("Request failed");
  cloud.recover(`GET /content/api/v1/mimic-dance/${name}`);
});

test("a work is found by its name until it is deleted", async () => {
  expect(await findDanceLibraryItemByName(robotType, " ")).toBeUndefined();
  expect(cloud.received).toEqual([]);
  expect(await findDanceLibraryItemByName(robotType, " Summer-Party ")).toMatchObject({ dance_type: "choreography" });
  await deleteDanceLibrary(" Summer-Party ", robotType);
  expect(await findDanceLibraryItemByName(robotType, "Summer-Party")).toBeUndefined();
});

test("an uploaded video becomes a task, which can be cancelled and deleted", async () => {
  await uploadVideo({ address: video, name: "me.mp4" }, robotType, "Wave");
  expect(form()).toEqual(["file=me.mp4", "robot_model=HU_Q73_01", "name=Wave"]);
  const { tasks } = await getGenerateList(robotType);
  const [{ task_id }] = tasks as [{ task_id: string }];
  expect(await getGenerateDetail(task_id)).toMatchObject({ name: "Wave", status: "QUEUED" });
  await cancelGenerateList(task_id);
  expect(await getGenerateDetail(task_id)).toMatchObject({ status: "CANCELLED" });
  await deleteGenerateList(task_id);
  await expect(getGenerateDetail("../../v1/tasks")).rejects.toThrow();
});
