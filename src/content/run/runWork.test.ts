import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { useRobotStore } from "@/robot-link";
import { useLocaleStore } from "@/texts";

import { ownAddress } from "../../../vitest.cloud";
import type { WorkItem, WorkSource } from "../works/WorkItem";
import { runWork, useRunningWork } from "./runWork";
import {
  commands,
  fetchOneOfEachKind,
  runningWork,
  waitUntilFree,
  type Simulated,
  startSimulated,
  toastNow,
} from "./simulated";

let simulated: Simulated;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  simulated = await startSimulated();
  return simulated.stop;
});
beforeEach(async () => {
  works = await fetchOneOfEachKind();
  simulated.cloud.analytics.events.clear();
  simulated.told();
});
afterEach(async () => {
  const { robot, cloud } = simulated;
  vi.useRealTimers();
  useLocaleStore.getState().setLocale("en");
  await waitUntilFree();
  cloud.recover("GET /content/files/:key/:name");
  for (const frame of robot.frames.splice(0)) robot.recover(JSON.parse(frame).title);
  robot.files.recover("PUT /:path*");
  toastApi.close();
}, 30_000);

const begun = () => until(useRunningWork, ({ work }) => !!work);
const ended = () => until(useRunningWork, ({ work }) => !work);

/** Checks that the two usage events of a run match, and returns the main fields of the second one. */
async function resultEvent() {
  const { events } = simulated.cloud.analytics;
  await vi.waitFor(() => expect(events.size).toBe(2));
  const [started, ended] = [...events.values()];
  events.clear();
  const { event_name, result, failure_code, trace_id, properties } = ended!;
  expect(started).toMatchObject({
    event_name: String(event_name).replace("result", "started"),
    trace_id,
    properties,
  });
  return [event_name, (properties as { content_ref: string }).content_ref, result, failure_code];
}

test.each<[WorkSource, string, string, string]>([
  ["official", "Dance completed successfully", "dance", "Cheer【cheer_squad】"],
  ["official_action", "Action completed successfully", "motion", "Bow【bow】"],
  ["choreography", "Dance completed successfully", "dance_composer", "Summer-Party【Summer-Party】"],
  ["video_imitation", "Run finished", "video_imitation", "HelloAll【HelloAll】"],
  ["manual_teach", "Playback complete", "manual_teaching", "PourTea【PourTea】"],
])("a run of %s: commands, toast and usage events", async (source, toast, name, contentRef) => {
  const { robot, told } = simulated;
  runWork(works[source]);
  await begun();
  expect(useActivity.getState().run).toBeDefined();
  await ended();
  expect(told().filter((command) => command !== "get_action_library_status")).toEqual(commands[source]);
  expect([toastNow(), robot.state.robot_status]).toEqual([toast, "Walk"]);
  expect(await resultEvent()).toEqual([`control.${name}.run.result`, contentRef, "success", undefined]);
  expect(useActivity.getState().run).toBeUndefined();
});

/** Causes a fault of the robot or the cloud, or returns what is wrong with the work. */
type Fault = (simulated: Simulated) => Partial<WorkItem> | void;
const answers =
  (title: string, answer: Record<string, unknown>): Fault =>
  ({ robot }) =>
    robot.answer(title, answer);
const refusesFilesIn =
  (folder: string): Fault =>
  ({ robot }) =>
    robot.files.answer("PUT /:path*", ({ path }) => ({ status: path.includes(folder) ? 507 : 201 }));

const fails = "execution_error";
test.each<[string, WorkSource, Fault, code: string, toast: string]>([
  [
    "refuses the mode",
    "official",
    answers("request_set_motion_engine", { result: "fail" }),
    "command_rejected",
    "Failed to switch mode",
  ],
  ["does not say how it went", "official", answers("request_dance", {}), fails, "Dance failed"],
  ["refuses", "official_action", answers("request_action_sync", { result: "fail" }), fails, "Action failed"],
  ["does not know the work", "choreography", () => ({ danceName: "Never-Stored" }), fails, "Work not found"],
  [
    "refuses without a reason",
    "choreography",
    answers("request_action_sync", { result: "busy" }),
    fails,
    "Dispatch failed: result=busy",
  ],
  [
    "does not accept songs",
    "choreography",
    refusesFilesIn("speech_playback"),
    "communication_error",
    "Failed to upload audio. Please try again.",
  ],
  [
    "does not accept motions",
    "choreography",
    refusesFilesIn("video_mimic_list"),
    fails,
    "Failed to sync video imitation actions. Check the device connection and try again.",
  ],
  [
    "refuses with a reason",
    "video_imitation",
    answers("request_enter_videomimic", { result: "fail", message: "Robot is busy" }),
    "command_rejected",
    "Robot is busy",
  ],
  [
    "should perform a motion that cannot be downloaded",
    "video_imitation",
    () => ({ actionTxtUrl: `http://${ownAddress}:1/action.txt` }),
    "communication_error",
    "Network error. Please check your connection.",
  ],
  [
    "refuses the playback",
    "manual_teach",
    answers("request_playback_trajectory", { result: "fail" }),
    "command_rejected",
    "Execution failed. Please try again.",
  ],
])("if the robot %s, %s fails with the same code in both languages", async (_, source, fault, code, toast) => {
  const work = { ...works[source], ...fault(simulated) };
  const reload = vi.fn();
  for (const locale of ["zh", "en"] as const) {
    useLocaleStore.getState().setLocale(locale);
    runWork(work, reload);
    expect((await resultEvent()).slice(2)).toEqual(["failure", code]);
    await ended();
  }
  expect(toastNow()).toBe(toast);
  // If the cloud is out of reach, a reload would only empty the list.
  expect(reload).not.toHaveBeenCalled();
});

test.each<[string, WorkSource, Fault, afterMs: number, toast: string, told: string[]]>([
  [
    "does not answer",
    "video_imitation",
    ({ robot }) => robot.answer("request_enter_videomimic", undefined),
    10_000,
    "WebSocket 响应超时",
    ["enter_videomimic"],
  ],
  [
    "never gets into teaching mode",
    "manual_teach",
    answers("request_enter_teaching", { result: "fail" }),
    8_000,
    "进入示教模式超时",
    ["enter_teaching", "stop_teaching"],
  ],
])("if the robot %s, a run of %s ends after a timeout", async (_, source, fault, afterMs, toast, commands) => {
  const { robot, told } = simulated;
  useLocaleStore.getState().setLocale("zh");
  fault(simulated);
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"], shouldAdvanceTime: true });
  runWork(works[source]);
  const written = () => robot.files.received.filter(({ method }) => method === "PUT").length;
  const before = written();
  await vi.waitFor(() => expect(written()).toBe(before + 1));
  robot.change({ battery: "50" });
  await until(useRobotStore, (state) => state.robot.battery === "50");
  await vi.advanceTimersByTimeAsync(afterMs);
  await vi.waitFor(() => expect(toastNow()).toBe(toast));
  await ended();
  // Waits for late commands: the hold must not send any, since the robot never reported the mode.
  await vi.advanceTimersByTimeAsync(12_000);
  await waitUntilFree();
  vi.useRealTimers();
  expect((await resultEvent()).slice(2)).toEqual(["timeout", "command_timeout"]);
  expect(told()).toEqual(commands);
});

test("if the robot enters the teaching mode although it has refused to, it leaves the mode after the motion", async () => {
  const { robot, told } = simulated;
  robot.answer("request_enter_teaching", { result: "fail" });
  runWork(works.manual_teach);
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  robot.change({ robot_status: "Teaching" });
  await ended();
  await waitUntilFree();
  expect([told(), robot.state.robot_status]).toEqual([commands.manual_teach, "Walk"]);
});

const expireFiles: Fault = ({ cloud }) => cloud.content.expireFiles();
const emptyFiles: Fault = ({ cloud }) => cloud.answer("GET /content/files/:key/:name", { body: " ", headers: csv });
const csv = { "Content-Type": "text/csv" };
test.each<[string, WorkSource, Fault]>([
  ["gone", "video_imitation", expireFiles],
  ["gone", "manual_teach", expireFiles],
  ["empty", "video_imitation", emptyFiles],
  ["empty", "manual_teach", emptyFiles],
])("if the file is %s, a run of %s changes nothing on the robot", async (_, source, fault) => {
  const { robot, told } = simulated;
  fault(simulated);
  const before = robot.files.received.length;
  const reload = vi.fn();
  runWork(works[source], reload);
  expect((await resultEvent()).slice(2)).toEqual(["failure", fails]);
  await ended();
  expect(robot.files.received).toHaveLength(before);
  expect(reload).toHaveBeenCalledOnce();
  expect(toastNow()).toMatch(/^Request failed/);
  // The robot was already entering the mode. The app waits for this, and then sends one command to leave the mode.
  await waitUntilFree();
  expect(told()).toEqual(source === "manual_teach" ? ["enter_teaching", "stop_teaching"] : []);
  expect(robot.state.robot_status).toBe("Walk");
});

test.each<[WorkSource, string, Fault]>([
  ["official", "Dance data not found", () => ({ rcMapping: "" })],
  ["official_action", "Action name is missing", () => ({ motionNameEn: " " })],
  ["official_action", "Action name is missing", () => ({ motionNameEn: "bow,wave" })],
  ["video_imitation", "No action data available", () => ({ actionTxtUrl: undefined })],
  ["manual_teach", "Teaching file does not exist", () => ({ teachTempFileUrl: undefined })],
  ["choreography", "Dance data not found", () => ({ danceName: " " })],
  [
    "choreography",
    "Failed to query action library status",
    answers("request_get_action_library_status", { result: "fail" }),
  ],
  [
    "choreography",
    "The action library is running. Please try again later.",
    answers("request_get_action_library_status", { result: "success", action_library_state: "running" }),
  ],
])("a run of %s does not start: %s", async (source, toast, fault) => {
  runWork({ ...works[source], ...fault(simulated) });
  await vi.waitFor(() => expect(toastNow()).toBe(toast));
  expect(runningWork()).toBeUndefined();
  expect(simulated.cloud.analytics.events.size).toBe(0);
  expect(simulated.told().join()).toMatch(/^(get_action_library_status)?$/);
});

test("an imitation that was performed is a success, even if the link is lost before the robot walks again", async () => {
  const { robot } = simulated;
  robot.answer("request_set_walk_mode", undefined);
  runWork(works.video_imitation);
  await vi.waitFor(() => expect(robot.received.at(-1)?.title).toBe("request_set_walk_mode"), 10_000);
  robot.recover("request_set_walk_mode");
  robot.drop();
  expect((await resultEvent()).slice(2)).toEqual(["success", undefined]);
});

test("without a robot, a run fails at once, and the user is told", async () => {
  const { robot } = simulated;
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  runWork(works.official);
  expect((await resultEvent()).slice(2)).toEqual(["failure", "robot_disconnected"]);
  expect([runningWork(), toastNow()]).toEqual([undefined, "Robot is not connected"]);
  robot.comeBack();
});
