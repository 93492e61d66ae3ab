import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";
import { uncheckedApi } from "@/robot-link/link";

import { speedUpTime } from "../../../vitest.speedUpTime";
import type { WorkItem, WorkSource } from "../works/WorkItem";
import { runWork, useRunningWork } from "./runWork";
import {
  commands,
  endings,
  fetchOneOfEachKind,
  waitForReport,
  type Simulated,
  startSimulated,
  toastNow,
} from "./simulated";

speedUpTime();

let simulated: Simulated;
let works: Record<WorkSource, WorkItem>;
beforeAll(async () => {
  simulated = await startSimulated();
  return simulated.stop;
});
beforeEach(async () => {
  const { robot } = simulated;
  for (const frame of robot.frames.splice(0)) robot.recover(JSON.parse(frame).title);
  robot.files.recover("PUT /:path*");
  robot.files.delay(0);
  if (robot.state.robot_status === "Damped") robot.change({ robot_status: "Walk" });
  works = await fetchOneOfEachKind();
  robot.change({ endAfterExit: "late", lateMs: 300, postureMs: 50 });
  simulated.told();
});
const performing = () =>
  vi.waitFor(() => expect(simulated.robot.state.controller_sequence_state).toBe("running"), { interval: 5 });

const leavesDances = "set_motion_engine 0";
test.each<[keyof typeof endings, WorkSource, string]>([
  ["exit", "official", leavesDances],
  ["exit", "official_action", leavesDances],
  ["exit", "choreography", "set_walk_mode"],
  ["drop", "official", leavesDances],
  ["drop", "choreography", "set_walk_mode"],
  ["drop", "manual_teach", "stop_teaching"],
  ["stop", "official_action", "standup hanging"],
  ["stop", "choreography", "standup hanging"],
])("%s during %s: the final command is '%s'", async (how, kind, command) => {
  const { robot, told } = simulated;
  runWork(works[kind]);
  await performing();
  await endings[how](robot);
  if (how === "stop") await uncheckedApi.requestStandup();
  await vi.waitFor(() => expect(told().at(-1)).toBe(command));
  await pause(500);
  expect([told(), robot.state.robot_status]).toEqual([[], "Walk"]);
});

const exit = "request_interrupt_action_joystick";
test.each<[string, (simulated: Simulated) => unknown]>([
  ["an exit that the robot refuses", ({ robot }) => robot.answer(exit, { result: "fail" }, { delayMs: 300 })],
  ["an exit that it answers late", ({ robot }) => robot.manner(exit, { delayMs: 300 })],
  ["an exit that it answers first", () => {}],
  ["a lost link", () => {}],
])(
  "%s while the robot enters the dance mode: the robot leaves that mode again without having danced",
  async (how, prepare) => {
    const { robot, told } = simulated;
    prepare(simulated);
    robot.manner("request_set_motion_engine", { delayMs: 100 });
    const commands: string[] = [];
    const heard = () => {
      commands.push(...told());
      return commands;
    };
    runWork(works.official);
    await vi.waitFor(() => expect(heard()).toEqual(["set_motion_engine 1"]), { interval: 5 });
    if (how === "a lost link") await endings.drop(robot);
    else await endings.exit();
    await until(useRunningWork, ({ work }) => !work);
    await vi.waitFor(() => expect(heard().at(-1)).toBe(leavesDances));
    await pause(300);
    expect(heard().join()).not.toMatch(/dance/);
    expect(robot.state.robot_status).toBe("Walk");
  },
);

test("a robot that was stopped while the link was down is not told to leave the dance mode", async () => {
  const { robot, told } = simulated;
  robot.manner("request_set_motion_engine", { delayMs: 300 });
  runWork(works.official);
  await vi.waitFor(() => expect(told()).toEqual(["set_motion_engine 1"]), { interval: 5 });
  robot.leave();
  await until(useRunningWork, ({ work }) => !work);
  robot.recover("request_set_motion_engine");
  robot.change({ robot_status: "Damped" });
  robot.comeBack();
  await waitForReport();
  await pause(300);
  expect(told()).toEqual([]);
  await uncheckedApi.requestStandup();
  await until(useRobotStore, (state) => state.robot.robotStatus === "Walk");
});

test("if the link is lost while the robot enters the teaching mode, the robot leaves that mode again", async () => {
  const { robot, told } = simulated;
  robot.change({ postureMs: 500 });
  runWork(works.manual_teach);
  await vi.waitFor(() => expect(told()).toEqual(["enter_teaching"]), { interval: 5 });
  await endings.drop(robot);
  await vi.waitFor(() => expect(told()).toEqual(["stop_teaching"]));
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Walk"));
});

test.each([
  ["then reports another state", "IkStand", ["stop_teaching"]],
  ["then reports a stop at its gamepad", "Damped", []],
])(
  "a robot that refuses to play a taught motion, and %s, is told to leave the teaching mode unless it was stopped",
  async (_, robot_status, closing) => {
    const { robot, told } = simulated;
    robot.answer("request_playback_trajectory", { result: "fail" });
    runWork(works.manual_teach);
    await vi.waitFor(() => expect(told().at(-1)).toMatch("playback"), { interval: 5 });
    await pause(50);
    robot.change({ robot_status });
    await until(useRunningWork, ({ work }) => !work);
    await pause(1_500);
    expect(told()).toEqual(closing);
    robot.change({ robot_status: "Walk" });
    await until(useRobotStore, (state) => state.robot.robotStatus === "Walk");
  },
);

test("a robot that was already stopped is not told to leave the teaching mode, which it has not entered", async () => {
  const { robot, told } = simulated;
  robot.change({ robot_status: "Damped" });
  await until(useRobotStore, (state) => state.robot.robotStatus === "Damped");
  runWork({ ...works.manual_teach, teachTempFileUrl: `${simulated.cloud.address}/gone` });
  await until(useRunningWork, ({ work }) => !!work);
  await until(useRunningWork, ({ work }) => !work);
  await pause(300);
  expect(told()).toEqual(["enter_teaching"]);
  robot.change({ robot_status: "Walk" });
  await until(useRobotStore, (state) => state.robot.robotStatus === "Walk");
});

test.each<[keyof typeof endings, WorkSource, object]>([
  ["exit", "official", { result: "interrupted" }],
  ["exit", "manual_teach", { result: "interrupted" }],
  ["stop", "official_action", { result: "emergency_stop" }],
  ["drop", "video_imitation", { result: "failure", failure_code: "robot_disconnected" }],
])("%s during %s is not recorded as a failure, even if the robot reports one", async (how, kind, outcome) => {
  const { robot, cloud } = simulated;
  robot.change({ endAfterExit: "atOnce" });
  for (const title of ["request_interrupt_action_joystick", "request_damping"]) robot.manner(title, { delayMs: 50 });
  toastApi.close();
  cloud.analytics.events.clear();
  runWork(works[kind]);
  await performing();
  await endings[how](robot);
  await vi.waitFor(() => expect(cloud.analytics.events.size).toBe(2));
  expect([...cloud.analytics.events.values()].at(-1)).toMatchObject(outcome);
  expect(toastNow() ?? "").not.toMatch(/fail/i);
  if (how === "stop") await uncheckedApi.requestStandup();
  if (how === "drop") await endings.exit();
});

test("if a dance is interrupted, its late end without a guid affects neither the next dance nor its mode", async () => {
  const { robot, told } = simulated;
  robot.manner("request_dance", { guid: "" });
  runWork(works.official);
  await performing();
  await endings.exit();
  told();
  runWork(works.official);
  await vi.waitFor(() => expect(robot.state.controller_sequence_state).toBe("running"), { interval: 5 });
  await pause(700);
  expect(told()).toEqual([leavesDances, ...commands.official.slice(0, 2)]);
  await until(useRunningWork, ({ work }) => !work);
  expect([told(), toastNow()]).toEqual([[leavesDances], "Dance completed successfully"]);
});

test("if two dances in a row are interrupted, the late end of the second one does not affect the third", async () => {
  const { robot } = simulated;
  robot.manner("request_dance", { guid: "" });
  robot.change({ endAfterExit: "never" });
  const reportLateEnd = () => robot.say("response_dance", { result: "fail" }, "");
  runWork(works.official);
  await performing();
  await endings.exit();
  runWork(works.official);
  await performing();
  reportLateEnd();
  await pause(100);
  await endings.exit();
  runWork(works.official);
  await performing();
  reportLateEnd();
  await until(useRunningWork, ({ work }) => !work);
  expect(toastNow()).toBe("Dance completed successfully");
});

test("a run that was exited while it copied a file does not overwrite the file of the next run", async () => {
  const { robot, cloud } = simulated;
  robot.files.delay(100);
  const hasArrived = () => robot.files.received.some(({ method, path }) => method === "PUT" && path.includes("teach"));
  runWork(works.manual_teach);
  await vi.waitFor(() => expect(hasArrived()).toBe(true), { interval: 5 });
  await endings.exit();
  runWork((await fetchOneOfEachKind("击掌")).manual_teach);
  await until(useRunningWork, ({ work }) => work?.id === "击掌");
  await until(useRunningWork, ({ work }) => !work);
  const { files } = [...cloud.content.works].find(({ name }) => name === "击掌")!;
  const copy = robot.files.files.get("/imptdata/teaching_playback/temp_teach.csv");
  expect(copy?.toString()).toBe(files.get("temp_teach.csv")?.read().toString());
  expect(toastNow()).toBe("Playback complete");
});

test("if the robot is stopped while the app asks whether it can dance, no dance follows", async () => {
  const { robot, told } = simulated;
  robot.manner("request_get_action_library_status", { delayMs: 250 });
  runWork(works.choreography);
  await vi.waitFor(() => expect(told()).toEqual(["get_action_library_status"]), { interval: 5 });
  await pause(200);
  await endings.stop();
  await pause(500);
  expect(told()).toEqual(["damping", "workflow_stop", "damping", "canncel_navi"]);
  await uncheckedApi.requestStandup();
  await until(useRobotStore, (state) => state.robot.robotStatus === "Walk");
});

test("if the robot is stopped at its gamepad while files are copied, no command to move follows", async () => {
  const { robot, cloud, told } = simulated;
  cloud.analytics.events.clear();
  robot.files.delay(100);
  runWork(works.video_imitation);
  await until(useRunningWork, ({ work }) => !!work);
  robot.change({ robot_status: "Damped" });
  await until(useRunningWork, ({ work }) => !work);
  await pause(300);
  expect([told(), toastNow()]).toEqual([[], "Robot E-Stopped"]);
  expect([...cloud.analytics.events.values()].at(-1)).toMatchObject({ result: "emergency_stop" });
});

test("after a motion has failed, a robot that was already stopped is not told to stand up", async () => {
  const { robot, told } = simulated;
  robot.change({ robot_status: "Damped" });
  await until(useRobotStore, (state) => state.robot.robotStatus === "Damped");
  robot.files.answer("PUT /:path*", { status: 507 });
  toastApi.close();
  runWork(works.manual_teach);
  await vi.waitFor(() => expect(toastNow()).toMatch(/failed/i));
  await pause(300);
  expect(told()).toEqual(["enter_teaching"]);
});
