import { expect, test, vi } from "vitest";

import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";
import { hasReported, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { createDriver } from "../joystick/createDriver";
import { isTaughtElsewhere, mayEndTeaching } from "../mayEndTeaching";
import { exitRun } from "../run/runs";
import { stopRobot } from "../stop/stopRobot";
import { useStops } from "../stop/stops";
import { rememberMode } from "./enteredModes";
import type { Hold } from "./hold";
import { untilOldModeLeft } from "./leaveMode";
import {
  dance,
  dancing,
  hasStopSlider,
  waitForStatus,
  robot,
  stopByGamepad,
  startJob,
  receivedTitles,
} from "./simulated";
import { leaveRobot, takeAtOnce, takeRobot } from "./takeRobot";

test.each<[string, string, () => unknown]>([
  ["a stop", "stop", stopRobot],
  ["an exit", "exit", exitRun],
  ["a stop with the gamepad", "limp", stopByGamepad],
  ["leaving the screen", "left", leaveRobot],
  ["switching to another app", "left", () => window.dispatchEvent(new Event("blur"))],
  ["a lost link", "lost", () => robot.drop()],
  ["the next job", "taken", () => void startJob()],
  ["driving with the pads", "taken", takeAtOnce],
])("after %s, no command is sent any more", async (_, ending, end) => {
  const { hold, onEnd } = await startJob();
  const ended = end();
  // This command must not reach the robot, even before the robot has answered the stop.
  if (ending === "stop" || ending === "exit") void hold.robot.requestDance("cheer_squad");
  await ended;
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledWith(ending));
  expect(receivedTitles()).not.toContain("dance");
  await until(useStops, ({ unanswered }) => unanswered === 0);
  robot.received.splice(0);
  for (const [name, command] of Object.entries(hold.robot)) if (name !== "boundTo") void (command as () => unknown)();
  await pause(100);
  expect(receivedTitles()).toEqual([]);
});

/** The user exits a dance. The robot stays in its dance mode, and never reports the end of the dance. */
async function exited() {
  robot.change({ endAfterExit: "never" });
  const { hold } = await startJob(dance);
  await waitForStatus("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  await exitRun();
  robot.received.splice(0);
}

test("after an exit, the robot is told to leave its mode, and there is a stop slider until then", async () => {
  await exited();
  expect(hasStopSlider()).toBe(true);
  await waitForStatus("Walk");
  expect(receivedTitles()).toEqual(["set_motion_engine"]);
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
});

test("while the user is in another app, no job gets the robot, and the robot does not leave its mode", async () => {
  await exited();
  window.dispatchEvent(new Event("blur"));
  const onEnd = vi.fn();
  createFlow().run(async (step) => void (await step(takeRobot(step, { onEnd }))).robot.requestLieDown());
  await pause(2_500);
  expect([receivedTitles(), onEnd.mock.calls]).toEqual([[], [["left"]]]);
  window.dispatchEvent(new Event("focus"));
  await waitForStatus("Walk");
});

test("the next job begins when the robot has left its mode", async () => {
  await exited();
  await startJob((hold) => hold.robot.requestLieDown());
  await waitForStatus("LieDown");
  robot.say("response_dance", { result: "fail" });
  await pause(1_500);
  expect([receivedTitles(), robot.state.robot_status]).toEqual([["set_motion_engine", "lie_down"], "LieDown"]);
});

test("a stopped robot is not told to leave its mode, not even before it reports the stop", async () => {
  await exited();
  robot.answer("request_damping", { result: "success" }, { delayMs: 1_500 });
  await stopRobot();
  await pause(1_000);
  expect(receivedTitles()).not.toContain("set_motion_engine");
});

test("if the robot leaves its mode by itself, no command is sent, and there is a stop slider until it stands", async () => {
  robot.files.files.set("/imptdata/video_mimic_sequence/action.txt", Buffer.from("time,\n60,"));
  const { hold } = await startJob();
  await hold.into("imitation").requestEnterVideoMimic();
  await waitForStatus("MotionEdit");
  robot.change({ postureMs: 1_800 });
  await exitRun();
  robot.received.splice(0);
  while (robot.state.robot_status !== "Walk") {
    expect(hasStopSlider()).toBe(true);
    await pause(20);
  }
  await pause(1_500);
  expect(receivedTitles()).toEqual([]);
});

test("a command to a robot out of reach is not sent later, when nobody expects it", async () => {
  const { end } = await startJob(dance);
  await waitForStatus("Menu");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  end();
  void startJob(({ robot }) => robot.requestLieDown());
  await pause(1_000);
  robot.comeBack();
  await waitForStatus("Walk");
  await pause(500);
  expect(receivedTitles()).not.toContain("lie_down");
});

test("if the link is lost in a mode, the robot leaves the mode when the link is back", async () => {
  const { end } = await startJob(dance);
  await waitForStatus("Menu");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  end();
  robot.comeBack();
  await waitForStatus("Walk");
});

test("if the link is lost during a dance, the robot leaves the mode when the dance is over and the link is back", async () => {
  const { end } = await startJob(async (hold) => {
    await dance(hold);
    await hold.robot.requestDance("cheer_squad");
  });
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  end();
  robot.leave();
  await pause(1_500);
  robot.comeBack();
  await waitForStatus("Walk");
});

test("if the robot has not left its last mode for a new one, it is told to leave the last one", async () => {
  const teaching = await startJob(({ into }) => into("teaching").requestEnterTeaching());
  await waitForStatus("Teaching");
  robot.answer("request_stop_teaching", undefined);
  teaching.end();
  await vi.waitFor(() => expect(receivedTitles()).toContain("stop_teaching"));
  const { end } = await startJob(dance);
  robot.recover("request_stop_teaching");
  end();
  await waitForStatus("Walk");
});

test("another robot that is connected instead gets no command to leave a mode", async () => {
  const { end } = await startJob(dance);
  await waitForStatus("Menu");
  end();
  await pause(300);
  link.disconnect();
  robot.change({ accid: "HU_Q73_01_002" });
  robot.received.splice(0);
  link.connect(`ws://localhost:${robot.port}`);
  await pause(2_000);
  expect(receivedTitles()).toEqual([]);
});

test.each(["away", "back"])(
  "a robot that was away for long stays in its mode until the next job, even if the last job ends while it is %s",
  async (when) => {
    const { end } = await startJob(async (hold) => {
      await dance(hold);
      await hold.robot.requestDance("cheer_squad");
    });
    await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
    robot.leave();
    await until(useRobotStore, (state) => !state.robot.isConnected);
    robot.change({ controller_sequence_state: "completed" });
    if (when === "away") end();
    await pause(61_000);
    robot.comeBack();
    robot.received.splice(0);
    link.connect(`ws://localhost:${robot.port}`);
    await until(useRobotStore, (state) => state.robot.battery !== "");
    if (when === "back") end();
    await pause(1_500);
    expect([receivedTitles(), hasStopSlider()]).toEqual([[], false]);
    await startJob();
    expect([receivedTitles(), robot.state.robot_status]).toEqual([["set_motion_engine"], "Walk"]);
  },
);

test.each([
  ["the same robot", "HU_Q73_01_001", ["lie_down", "set_walk_vel"]],
  ["another one", "HU_Q73_01_002", []],
])("after a lost link, %s moves only when it has reported who it is", async (_, accid, moves) => {
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  robot.change({ accid, reports: "nothing" });
  robot.comeBack();
  await until(useRobotStore, (state) => state.robot.isConnected);
  const { hold } = await startJob(({ robot }) => robot.requestLieDown());
  hold.robot.setWalkVelocity(1, 0, 0);
  await pause(300);
  expect(receivedTitles()).toEqual([]);
  robot.change({ reports: "all" });
  await pause(300);
  hold.robot.setWalkVelocity(1, 0, 0);
  await pause(100);
  expect(receivedTitles()).toEqual(moves);
});

test("if the user touches a pad while the robot is out of reach, it does not start to walk when it is back", async () => {
  const driver = createDriver();
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  driver.take();
  robot.comeBack();
  await until(useRobotStore, hasReported);
  driver.send(1, 0, 0);
  await pause(100);
  expect(receivedTitles()).toEqual([]);
});

test("after an imitation that this app has not started, the robot leaves its mode, too", async () => {
  robot.change({ controller_sequence_state: "running", current_state: "VideoMimic", robot_status: "MotionEdit" });
  await waitForStatus("MotionEdit");
  robot.change({ controller_sequence_state: "completed" });
  await waitForStatus("Walk");
  expect(receivedTitles()).toEqual(["set_walk_mode"]);
});

test("if the robot walks between two imitations, it also leaves the mode of the last one", async () => {
  const { end } = await startJob();
  const imitating = { ...dancing, robot_status: "MotionEdit", current_state: "VideoMimic" };
  for (const robot_status of ["IkStand", "Walk"]) {
    robot.change({ robot_status });
    await waitForStatus(robot_status);
    robot.change(imitating);
    await waitForStatus("MotionEdit");
  }
  robot.change({ controller_sequence_state: "completed" });
  end();
  await waitForStatus("Walk");
});

test.each([
  ["dance", dance],
  ["taught motion", ({ into }: Hold) => into("teaching").requestEnterTeaching()],
])("after a refused %s, the next press does not end the teaching of another tablet", async (_, enter) => {
  for (const title of ["set_motion_engine", "enter_teaching"])
    robot.answer(`request_${title}`, { result: "fail", message: "On its charger" });
  const { end } = await startJob(enter);
  await pause(500);
  end();
  await pause(60_000);
  // Another tablet teaches the robot, so a person holds its arms.
  robot.change({ robot_status: "Teaching" });
  await waitForStatus("Teaching");
  await untilOldModeLeft();
  await pause(5_000);
  expect(receivedTitles()).not.toContain("stop_teaching");
});

test.each([
  ["was away", "leave"],
  ["was out of reach, and noticed it late,", "freezeConnections"],
] as const)("a tablet that %s does not end the teaching: another one may have begun a new one", async (_, leave) => {
  const { end } = await startJob(({ into }) => into("teaching").requestEnterTeaching());
  await waitForStatus("Teaching");
  robot[leave]();
  await pause(6_000);
  robot.drop();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  end();
  robot.state.reports = "nothing";
  robot.comeBack();
  robot.received.splice(0);
  link.connect(`ws://localhost:${robot.port}`);
  await until(useRobotStore, (state) => state.robot.isConnected);
  // The robot may send something else before it reports its state.
  robot.fault({ event: "cleared" });
  await pause(500);
  robot.change({ reports: "all" });
  await until(useRobotStore, hasReported);
  await pause(3_000);
  expect([receivedTitles(), isTaughtElsewhere()]).toEqual([[], true]);
});

test("if the robot is still playing a taught motion after a long gap in the link, it leaves the mode afterwards", async () => {
  robot.files.files.set("/imptdata/teaching_playback/temp_teach.csv", Buffer.from("time,\n150,"));
  const { end } = await startJob(async ({ robot, into }) => {
    await into("teaching").requestEnterTeaching();
    await waitForStatus("Teaching");
    await robot.requestPlaybackTrajectory("temp_teach.csv");
  });
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  robot.leave();
  end();
  await pause(7_000);
  robot.comeBack();
  await waitForStatus("Walk");
});

test.each([
  ["Teaching", "drive", "Walk", ["stop_teaching"]],
  ["Teaching", "dance", "Menu", ["stop_teaching", "set_motion_engine"]],
  ["Menu", "drive", "Walk", ["set_walk_mode"]],
])("if another tablet has left the robot in state %s, the user can %s", async (state, wish, next, commands) => {
  rememberMode(robot.state.accid, undefined);
  robot.change({ robot_status: state });
  await waitForStatus(state);
  await mayEndTeaching(async () => true);
  await (wish === "drive" ? untilOldModeLeft() : startJob(dance));
  await waitForStatus(next);
  expect(receivedTitles()).toEqual(commands);
});
