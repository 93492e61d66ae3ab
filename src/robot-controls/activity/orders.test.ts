import { expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { useToastStore } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { exitRun } from "../run/runs";
import { stopRobot } from "../stop/stopRobot";
import type { Hold } from "./hold";
import {
  dance,
  dancing,
  goLimp,
  hasStopSlider,
  waitForStatus,
  robot,
  stopByGamepad,
  type StartedJob,
  startJob,
  receivedTitles,
} from "./simulated";
import { takeAtOnce } from "./takeRobot";

test("while the robot stands up, there is a stop slider, no matter who started it", async () => {
  robot.change({ robot_status: "StandUp" });
  await waitForStatus("StandUp");
  expect(hasStopSlider()).toBe(true);
  robot.change({ robot_status: "Walk" });
  await waitForStatus("Walk");
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
});

test("if the robot confirms to stand up and starts later, there is a stop slider all the time", async () => {
  robot.answer("request_standup", () => {
    setTimeout(() => robot.change({ robot_status: "StandUp" }), 700);
    return { result: "success", isIgnored: true };
  });
  const { hold } = await startJob();
  await hold.robot.requestStandup();
  hold.end("over");
  for (const end = performance.now() + 1_500; performance.now() < end; await pause(20))
    expect(hasStopSlider()).toBe(true);
});

test("an unanswered order keeps the stop slider, even if its job has ended", async () => {
  robot.answer("request_workflow_task_run", { result: "success" }, { delayMs: 500 });
  const { end } = await startJob(({ robot }) => robot.requestWorkflowTaskRun("The long way"));
  end();
  expect(hasStopSlider()).toBe(true);
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false));
});

test("if the robot answers nothing after an exit, the stop slider disappears in the end", async () => {
  for (const title of ["request_dance", "request_set_walk_mode"]) robot.answer(title, undefined);
  const { hold } = await startJob((hold) => hold.into("choreography").requestSetMotionEngine(1));
  await waitForStatus("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await exitRun();
  await pause(40_000);
  expect(hasStopSlider()).toBe(false);
});

test.each<[string, (hold: Hold) => Promise<unknown>]>([
  ["request_start_teaching", ({ robot }) => robot.requestStartTeaching("temp_teach.csv")],
  ["request_set_motion_engine", dance],
  ["request_action_sync", ({ robot }) => robot.requestActionSync({ name: "bow", music: "" })],
])(
  "if the robot never answers %s, the stop slider disappears some time after the job has ended",
  async (title, order) => {
    robot.answer(title, undefined);
    const { end } = await startJob(order);
    end();
    expect(hasStopSlider()).toBe(true);
    await pause(13_000);
    expect(hasStopSlider()).toBe(false);
  },
);

test("if the robot stands up late, there is a stop slider until then, even if another job has taken it meanwhile", async () => {
  robot.change({ robot_status: "LieDown", postureMs: 500 });
  robot.manner("request_standup", { startDelayMs: 1_000 });
  await startJob(({ robot }) => robot.requestStandup("lying"));
  (await startJob()).end();
  for (; robot.state.robot_status !== "Walk"; await pause(20)) expect(hasStopSlider()).toBe(true);
});

test("if the robot does not obey an exit, it continues what it has begun, but begins nothing new", async () => {
  robot.answer("request_interrupt_action_joystick", { result: "fail" });
  const dancing = await startJob(({ robot }) => robot.requestActionSync({ name: "bow", music: "" }));
  await exitRun();
  expect(dancing.onEnd).not.toHaveBeenCalled();
  const waiting = await startJob();
  await exitRun();
  expect(waiting.onEnd).toHaveBeenCalledWith("left");
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["a stop with the gamepad", stopByGamepad],
  ["its motors were switched off", () => goLimp("ZeroTorque")],
])("if the robot stands up only after %s, it is stopped again", async (_, stop) => {
  robot.manner("request_standup", { startDelayMs: 500 });
  robot.change({ postureMs: 5_000 });
  await startJob((hold) => hold.robot.requestStandup());
  await stop();
  await waitForStatus("StandUp");
  await waitForStatus("Damped");
});

test("a limp robot that changes to the other limp state on its way up is not stopped", async () => {
  await goLimp("ZeroTorque");
  robot.manner("request_standup", { startDelayMs: 500 });
  robot.change({ postureMs: 5_000 });
  await startJob((hold) => hold.robot.requestStandup());
  await vi.waitFor(() => expect(receivedTitles()).toContain("standup"));
  await goLimp("Damped");
  await waitForStatus("StandUp");
  await waitForStatus("Walk");
  expect(receivedTitles()).toEqual(["standup"]);
});

test.each<[string, string, (job: StartedJob) => unknown]>([
  ["walk", "set_walk_mode", ({ hold }) => hold.robot.requestSetWalkMode().catch(() => {})],
  ["lie down", "lie_down", ({ hold }) => hold.robot.requestLieDown().catch(() => {})],
  ["leave its mode", "set_walk_mode", ({ end }) => end()],
])("if the robot was told to %s, and does so only after a stop, it is stopped again", async (_, title, tell) => {
  const job = await startJob((hold) => hold.into("choreography").requestSetMotionEngine(1));
  await waitForStatus("Menu");
  robot.manner(`request_${title}`, { startDelayMs: 500 });
  robot.change({ postureMs: 5_000 });
  tell(job);
  await vi.waitFor(() => expect(receivedTitles()).toContain(title), 3_000);
  await stopRobot();
  await vi.waitFor(() => expect(robot.state.isShifting).toBe(true));
  await waitForStatus("Damped");
});

test.each([400, 2_000])(
  "if a lying robot gets up in the %s ms before it answers a stop, it is stopped again",
  async (delayMs) => {
    robot.change({ robot_status: "Damped", postureMs: 5_000 });
    await waitForStatus("Damped");
    robot.manner("request_standup", { startDelayMs: 500 });
    robot.manner("request_damping", { delayMs });
    await startJob((hold) => hold.robot.requestStandup());
    await vi.waitFor(() => expect(receivedTitles()).toContain("standup"));
    await pause(400);
    await stopRobot();
    await pause(1_000);
    expect([robot.state.robot_status, useToastStore.getState().toast?.action]).toEqual(["Damped", "success"]);
  },
);

test("a dance that begins between an exit and its answer is ended", async () => {
  robot.change({ tempo: 1 });
  robot.manner("request_dance", { startDelayMs: 500 });
  robot.manner("request_interrupt_action_joystick", { delayMs: 600 });
  const { hold } = await startJob(dance);
  await waitForStatus("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await pause(400);
  expect(await exitRun()).toBe(true);
  await pause(1_000);
  expect(robot.state.controller_sequence_state).not.toBe("running");
});

test("once the robot lies, its stop is not repeated, even if it has not answered: a person may make it stand up", async () => {
  robot.manner("request_damping", { delayMs: 6_000 });
  await stopRobot();
  expect(robot.state.robot_status).toBe("Damped");
  robot.change({ robot_status: "StandUp" });
  await pause(2_000);
  expect(robot.state.robot_status).toBe("StandUp");
});

test("if the robot gets up twice after a stop, for two orders, it is stopped each time", async () => {
  robot.change({ robot_status: "LieDown", postureMs: 5_000 });
  robot.manner("request_standup", { startDelayMs: 700 });
  robot.manner("request_set_walk_mode", { startDelayMs: 1_500 });
  await startJob((hold) => hold.robot.requestStandup("lying"));
  await startJob((hold) => hold.robot.requestSetWalkMode());
  await vi.waitFor(() => expect(receivedTitles()).toContain("set_walk_mode"));
  await stopRobot();
  for (const status of ["StandUp", "Damped", "IkStand", "Damped"]) await waitForStatus(status);
});

test.each<[string, () => unknown]>([
  ["after its exit", () => {}],
  ["after its exit, while the user drives,", () => takeAtOnce().end("over")],
])("a dance that the robot starts only %s is ended", async (_, then) => {
  robot.change({ tempo: 1 });
  robot.manner("request_dance", { startDelayMs: 500 });
  const { hold } = await startJob(dance);
  await waitForStatus("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await exitRun();
  then();
  const isRunning = (wanted: boolean) =>
    until(useRobotStore, (state) => (state.robot.controllerSequenceState === "running") === wanted, 2_000);
  expect([await isRunning(true), await isRunning(false)]).toEqual([true, true]);
});

test.each<[string, () => unknown]>([
  [
    "after a stop, when the robot is made to stand up with its gamepad",
    () => {
      robot.change({ robot_status: "StandUp" });
      return waitForStatus("StandUp");
    },
  ],
  [
    "when the tablet is connected to another robot that stands",
    () => {
      link.disconnect();
      robot.change({ accid: "HU_Q73_01_002", robot_status: "Walk" });
      link.connect(`ws://localhost:${robot.port}`);
      return waitForStatus("Walk");
    },
  ],
])("%s, a new dance is not ended, though the last one was never answered", async (_, untilStanding) => {
  robot.answer("request_dance", undefined);
  await startJob(({ robot }) => robot.requestDance("cheer_squad"));
  await stopRobot();
  await waitForStatus("Damped");
  await untilStanding();
  robot.change(dancing);
  await waitForStatus("Menu");
  await pause(300);
  expect(robot.state.robot_status).toBe("Menu");
});
