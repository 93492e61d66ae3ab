import { expect, test, vi } from "vitest";

import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";
import { hasReported, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { createDriver } from "../joystick/createDriver";
import { useTeachingQuestion } from "../mayEndTeaching";
import { exitRun } from "../run/runs";
import { stopRobot } from "../stop/stopRobot";
import { useStops } from "../stop/stops";
import { dance, hasStopSlider, waitForStatus, robot, stopByGamepad, startJob, receivedTitles } from "./simulated";
import { endPreparingJob, takeAtOnce, takeRobot } from "./takeRobot";
import { isTaughtElsewhere } from "./taughtRobot";

test.each<[string, string, () => unknown]>([
  ["a stop", "stop", stopRobot],
  ["an exit", "exit", exitRun],
  ["a stop with the gamepad", "limp", stopByGamepad],
  ["leaving the screen", "left", endPreparingJob],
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

test("if the robot has not left its previous mode for a new one, it is told to leave the previous one", async () => {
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

test("a robot that was away for long stays in its mode: a person has just reconnected it", async () => {
  const { end } = await startJob(async (hold) => {
    await dance(hold);
    await hold.robot.requestDance("cheer_squad");
  });
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  robot.change({ controller_sequence_state: "completed" });
  end();
  await pause(61_000);
  robot.comeBack();
  robot.received.splice(0);
  link.connect(`ws://localhost:${robot.port}`);
  await until(useRobotStore, (state) => state.robot.battery !== "");
  await pause(1_500);
  expect([receivedTitles(), hasStopSlider()]).toEqual([[], false]);
});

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

test("the stop slider stays after a finger has left a pad; during a stop, the pads do not move the robot", async () => {
  const driver = createDriver();
  driver.take();
  driver.send(1, 0, 0);
  driver.letGo();
  expect(hasStopSlider()).toBe(true);

  driver.take();
  robot.manner("request_damping", { delayMs: 1_000 });
  const stopping = stopRobot();
  await vi.waitFor(() => expect(receivedTitles()).toContain("damping"));
  robot.received.splice(0);
  driver.send(1, 0, 0);
  await pause(300);
  expect(receivedTitles()).not.toContain("set_walk_vel");
  await stopping;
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

test.each([
  ["an imitation", { current_state: "VideoMimic", robot_status: "MotionEdit" }],
  ["a dance", { robot_status: "Menu" }],
])("if the app was restarted during %s, the robot also leaves its mode", async (_, reported) => {
  robot.change({ controller_sequence_state: "running", ...reported });
  await waitForStatus(reported.robot_status);
  robot.change({ controller_sequence_state: "completed" });
  await waitForStatus("Walk");
  expect(receivedTitles()).toEqual(["set_walk_mode"]);
});

test.each([
  ["a dance", true, ["stop_teaching", "set_motion_engine"]],
  ["nothing", false, []],
])(
  "before a job moves a robot that somebody else may be teaching, the user is asked once; then it gets %s",
  async (_, answer, commands) => {
    const confirm = vi.fn(async () => answer);
    useTeachingQuestion.setState({ confirm });
    robot.change({ robot_status: "Teaching" });
    await waitForStatus("Teaching");
    const onEnd = vi.fn();
    createFlow().run(async (step) => {
      await step(dance(await step(takeRobot(step, { onEnd }))));
      await step(new Promise(() => {}));
    });
    await (answer ? waitForStatus("Menu") : vi.waitFor(() => expect(onEnd).toHaveBeenCalledWith("left")));
    expect([receivedTitles(), confirm.mock.calls.length]).toEqual([commands, 1]);
  },
);

test("after a gap in the link, the app still knows that it has started the teaching, until the robot has left the mode", async () => {
  const { end } = await startJob(({ into }) => into("teaching").requestEnterTeaching());
  await waitForStatus("Teaching");
  robot.leave();
  await pause(30_000);
  robot.comeBack();
  await until(useRobotStore, hasReported);
  expect(isTaughtElsewhere()).toBe(false);
  end();
  await waitForStatus("Walk");
  robot.change({ robot_status: "Teaching" });
  await waitForStatus("Teaching");
  expect(isTaughtElsewhere()).toBe(true);
});

test("if the robot has refused to enter the teaching mode, and is in it later, somebody else is teaching it", async () => {
  robot.answer("request_enter_teaching", { result: "fail", message: "On its charger" });
  const { end } = await startJob(({ into }) => into("teaching").requestEnterTeaching());
  await pause(500);
  end();
  robot.change({ robot_status: "Teaching" });
  await waitForStatus("Teaching");
  await pause(5_000);
  expect([receivedTitles(), isTaughtElsewhere()]).toEqual([["enter_teaching"], true]);
});

test("a robot that refuses once to leave its dance mode leaves it in the end", async () => {
  const { end } = await startJob(dance);
  await waitForStatus("Menu");
  robot.answer("request_set_motion_engine", { result: "fail" });
  end();
  await vi.waitFor(() => expect(receivedTitles().filter((title) => title === "set_motion_engine").length).toBe(2));
  robot.recover("request_set_motion_engine");
  await pause(30_000);
  expect([robot.state.robot_status, hasStopSlider()]).toEqual(["Walk", false]);
});

test("a robot that enters the teaching mode only some seconds after its answer leaves it again, and has a stop slider until then", async () => {
  robot.answer("request_enter_teaching", () => {
    setTimeout(() => robot.change({ robot_status: "Teaching" }), 5_000);
    return { result: "success", isIgnored: true };
  });
  const { end } = await startJob(({ into }) => into("teaching").requestEnterTeaching());
  await pause(500);
  end();
  robot.recover("request_enter_teaching");
  while (robot.state.robot_status !== "Teaching") {
    expect(hasStopSlider()).toBe(true);
    await pause(500);
  }
  await waitForStatus("Teaching");
  await waitForStatus("Walk");
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
});
