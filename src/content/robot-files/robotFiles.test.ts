import { beforeAll, beforeEach, expect, test } from "vitest";

import { files } from "@/platform/files";

import { startSimulated } from "../run/simulated";
import { copySounds } from "./copySounds";
import { uploadToCpyparty, uploadVideoMimicActionTxt } from "./directUpload";
import { robotFiles } from "./robotFiles";
import { resolveUriToLocalFileForCpypartyUpload } from "./soundFiles";
import { ownAddress } from "../../../vitest.cloud";

let { robot, cloud }: Awaited<ReturnType<typeof startSimulated>> = {} as never;
beforeAll(async () => {
  const simulated = await startSimulated();
  ({ robot, cloud } = simulated);
  const contents: Record<string, object> = {
    motion: { body: "1,2\n" },
    empty: { body: " \n" },
    expired: { status: 403, body: "<h1>403 Forbidden</h1>" },
  };
  cloud.answer("GET /content/files/:key/:name", ({ params }) => ({
    headers: { "Content-Type": "text/plain" },
    ...contents[params.name!],
  }));
  return simulated.stop;
});
beforeEach(() => {
  robot.files.received.length = 0;
  robot.files.files.clear();
});

const stored = (name: string) => `${cloud.address}/content/files/1/${name}`;
const asked = () => robot.files.received.map(({ method, path, query }) => `${method} ${path} ${query}`);
const wsUrl = `ws://${ownAddress}:5000`;

const folder = "/imptdata";
test.each<[string, () => Promise<unknown>, string[]]>([
  [
    "a taught motion to play",
    () => robotFiles.uploadManualTeachTemp(stored("motion")),
    [`GET ${folder}/teaching_playback/ ls=`, `PUT ${folder}/teaching_playback/temp_teach.csv `],
  ],
  [
    "a taught motion for a task",
    () => robotFiles.uploadTeachingPlaybackCsv("倒茶 1.csv", stored("motion")),
    [`PUT ${folder}/teaching_playback/${encodeURIComponent("倒茶 1.csv")} replace=`],
  ],
  [
    "an imitation to perform",
    () => robotFiles.copyActionTxtToImitate(stored("motion")),
    [`POST ${folder}/video_mimic_sequence delete=`, `PUT ${folder}/video_mimic_sequence/action.txt `],
  ],
  [
    "an imitation for the robot's library",
    () => robotFiles.copyActionTxtToLocalDanceLibrary(" my dance ", stored("motion")),
    [`PUT ${folder}/video_mimic_list/my%20dance/action.txt replace=`],
  ],
  [
    "an imitation for another robot",
    () => uploadVideoMimicActionTxt({ wsUrl, actionName: " my dance ", text: "1,2\n" }),
    [`PUT ${folder}/video_mimic_list/my%20dance/action.txt replace=`],
  ],
])("copying %s", async (_, copy, calls) => {
  await copy();
  expect(asked()).toEqual(calls);
  expect([...robot.files.files.values()].map(String)).toEqual(["1,2\n"]);
});

test("an older taught motion is deleted first", async () => {
  await robotFiles.uploadManualTeachTemp(stored("motion"));
  await robotFiles.uploadManualTeachTemp(stored("motion"));
  expect(asked()).toContain(`POST ${folder}/teaching_playback/temp_teach.csv delete=`);
});

test.each([
  ["an empty file", () => stored("empty")],
  ["an error page", () => stored("expired")],
  ["a local file", () => "file:///documents/motion"],
])("%s is not copied to the robot, and the robot keeps its files", async (_, addressOf) => {
  const address = addressOf();
  const copies = await Promise.allSettled([
    robotFiles.uploadManualTeachTemp(address),
    robotFiles.copyActionTxtToImitate(address),
    robotFiles.copyActionTxtToLocalDanceLibrary("dance", address),
  ]);
  expect(copies.map(({ status }) => status)).toEqual(["rejected", "rejected", "rejected"]);
  expect(asked()).toEqual([]);
});

test("a song is uploaded from a local copy, which is deleted afterwards", async () => {
  const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(` ${stored("motion")}?a=b.mp4 `);
  expect(localUri).toMatch(/^file:.*trial-\d+-\w+\.mp3$/);
  await uploadToCpyparty({ fileUri: localUri, targetFileName: "song 1.mp3", wsUrl });
  expect([...robot.files.files.keys()]).toEqual([`${folder}/speech_playback/song 1.mp3`]);
  await dispose();
  await expect(uploadToCpyparty({ fileUri: localUri, targetFileName: "song.mp3", wsUrl })).rejects.toThrow();
});

test("an empty sound file is not uploaded", async () => {
  const fileUri = "file:///cache/empty.mp3";
  await files.write(fileUri, "");
  const upload = uploadToCpyparty({ fileUri, targetFileName: "song.mp3", wsUrl });
  await expect(upload).rejects.toThrow("cpyparty upload failed");
  expect(asked()).toEqual([]);
});

test("local copies of songs are deleted, even if the robot refuses a song", async () => {
  const disposed: string[] = [];
  const sound = (name: string) => ({
    name,
    async prepare() {
      const { localUri, dispose } = await resolveUriToLocalFileForCpypartyUpload(stored("motion"));
      return { localUri, dispose: () => dispose().then(() => void disposed.push(name)) };
    },
  });
  const signal = AbortSignal.timeout(10_000);
  expect(await copySounds([sound("a.mp3"), sound("b.mp3")], { signal })).toEqual(["a.mp3", "b.mp3"]);
  robot.files.answer("PUT /:path*", { status: 507 });
  await expect(copySounds([sound("c.mp3"), sound("d.mp3")], { signal })).rejects.toThrow("cpyparty upload failed: 507");
  expect(disposed).toEqual(["a.mp3", "b.mp3", "c.mp3"]);
});
