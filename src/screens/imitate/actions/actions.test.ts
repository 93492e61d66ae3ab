import { File } from "node:buffer";

import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { getGenerateList } from "@/content/cloud/videoToMotionApi";
import { endings, type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { createFlow, pause } from "@/core/flow";
import { recordsOf } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { uncheckedApi } from "@/robot-link/link";

import { type GenerateRecord, mapItemToRecord } from "../records/GenerateRecord";
import { exportMotion } from "./exportMotion";
import { tryMotion } from "./tryMotion";

const robotType = "HU_Q73_01";
let simulated: Simulated;
let record: GenerateRecord;
beforeAll(async () => {
  // The test environment has its own `FormData` and `File`, which `fetch` cannot send.
  const form = await new Response(new URLSearchParams()).formData();
  vi.stubGlobal("FormData", form.constructor);
  vi.stubGlobal("File", File);
  simulated = await startSimulated();
  return simulated.stop;
});
beforeEach(async () => {
  toastApi.close();
  const { tasks } = await getGenerateList(robotType);
  record = recordsOf(tasks).map(mapItemToRecord)[0]!;
  simulated.cloud.received.length = 0;
  simulated.told();
});
let isTrying = false;
const trial = createFlow((isRunning) => (isTrying = isRunning));
const tryOnRobot = () => trial.run((step) => tryMotion(step, record));
const isOver = () => vi.waitFor(() => expect(isTrying).toBe(false), { timeout: 10_000 });

test("a motion is tried once, then the robot walks again; this is not a run in the statistics", async () => {
  const { cloud, told } = simulated;
  tryOnRobot();
  await isOver();
  expect([told(), toastNow()]).toEqual([["enter_videomimic", "set_walk_mode"], "Try on Robot finished"]);
  expect(cloud.analytics.events.size).toBe(0);
});

test("if the robot refuses to walk again after a trial, the trial is not reported as finished", async () => {
  simulated.robot.answer("request_set_walk_mode", { result: "fail", message: "Left foot is off the ground" });
  tryOnRobot();
  await isOver();
  expect(toastNow()).toBe("Left foot is off the ground");
  simulated.robot.recover("request_set_walk_mode");
  await uncheckedApi.requestSetWalkMode();
});

test.each<[string, (simulated: Simulated) => unknown]>([
  ["a stop", () => endings.stop()],
  [
    "a stop that the robot refuses late",
    ({ robot }) => {
      robot.answer("request_damping", { result: "fail" }, { delayMs: 300 });
      return stopRobot();
    },
  ],
  ["a lost link", ({ robot }) => endings.drop(robot)],
  ["leaving the screen", trial.stop],
])("%s while the motion is copied: the robot does not perform it", async (_, end) => {
  const { robot, told } = simulated;
  robot.files.delay(100);
  tryOnRobot();
  await vi.waitFor(() => expect(robot.files.received.length).toBeGreaterThan(0), { interval: 5 });
  robot.files.received.length = 0;
  await end(simulated);
  await isOver();
  await pause(500);
  expect(told()).not.toContain("enter_videomimic");
  robot.files.delay(0);
  robot.recover("request_damping");
  if (robot.state.robot_status !== "Walk") await uncheckedApi.requestStandup();
});

test("an export stores the video, the motion and the description in the cloud, and the motion on the robot", async () => {
  const { cloud, robot } = simulated;
  await exportMotion(record, "Hello", robotType);
  const { files, duration, kind } = [...cloud.content.works].find(({ name }) => name === "Hello")!;
  expect([kind, duration, [...files.keys()].sort()]).toEqual([
    "video_imitation",
    record.duration_sec,
    ["Hello.mp4", "action.txt", "source_material.txt"],
  ]);
  expect(JSON.parse(String(files.get("source_material.txt")!.read()))).toEqual({
    version: 1,
    actionNames: ["Hello"],
    video: [{ file: "Hello.mp4", displayLabel: "Hello", timelineDurationSec: record.duration_sec }],
    audio: [],
  });
  const motion = String(files.get("action.txt")!.read());
  expect(motion).toMatch(/^time,/);
  expect(String(robot.files.files.get("/imptdata/video_mimic_list/Hello/action.txt"))).toBe(motion);
});

test.each([
  ["has expired", "action.txt"],
  ["cannot be stored", undefined],
])("an export fails if a file %s", async (_, expired) => {
  const { cloud } = simulated;
  const stored = "GET /content/files/:key/:name";
  const storing = "POST /content/api/v1/mimic-dance/upload";
  if (expired)
    cloud.answer(stored, (call) =>
      call.params.name === expired
        ? { status: 403, body: "<h1>403 Forbidden</h1>" }
        : cloud.content.storage.service[stored]!(call),
    );
  else cloud.answer(storing, { status: 500 });
  await expect(exportMotion(record, "Broken", robotType)).rejects.toThrow();
  cloud.recover(stored);
  cloud.recover(storing);
});
