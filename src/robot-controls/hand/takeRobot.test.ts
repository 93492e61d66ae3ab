import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { hasReported, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { hurry } from "../../../vitest.hurry";
import { createDriver } from "../joystick/createDriver";
import { exitRun } from "../run/runs";
import { stopRobot } from "../stop/stopRobot";
import { useStops } from "../stop/stops";
import type { Hold } from "./hold";
import { leaveRobot, takeAtOnce, takeRobot } from "./takeRobot";
import { useHand } from "./useHand";

hurry();
let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.change({ tempo: 10, postureMs: 50 });
  link.connect(`ws://localhost:${robot.port}`);
  await reported("Walk");
});
afterEach(async () => {
  leaveRobot();
  link.disconnect();
  robot.stop();
  useStops.setState({ isTold: false });
  useHand.setState({ orders: [] });
  window.dispatchEvent(new Event("focus"));
});

const reported = (wanted: string) => until(useRobotStore, (state) => state.robot.robotStatus === wanted);
const titles = () => robot.received.map(({ title }) => title.replace("request_", ""));
const hasStop = () => useMoving.getState().isMoved;

/** A job that has taken the robot, and goes on until it is ended. */
async function taken(first: (hold: Hold) => Promise<unknown> = async () => {}) {
  const onEnd = vi.fn();
  const flow = createFlow();
  const hold = await new Promise<Hold>((resolve) =>
    flow.run(async (step: Step) => {
      const hold = await step(takeRobot(step, { onEnd }));
      first(hold).catch(() => {});
      resolve(hold);
      await step(new Promise(() => {}));
    }),
  );
  return { hold, onEnd, end: flow.stop };
}

type Taken = Awaited<ReturnType<typeof taken>>;
const dance = (hold: Hold) => hold.into("dance").requestSetMotionEngine(1);
const stopByGamepad = () => {
  robot.change({ robot_status: "Damped" });
  return reported("Damped");
};
test.each<[string, string, () => unknown]>([
  ["a slide", "stop", stopRobot],
  ["an exit", "exit", exitRun],
  ["a stop by the gamepad", "limp", stopByGamepad],
  ["leaving the screen", "left", leaveRobot],
  ["turning to another app", "left", () => window.dispatchEvent(new Event("blur"))],
  ["a lost link", "lost", () => robot.drop()],
  ["the next holder", "taken", () => void taken()],
  ["a thumb on a pad", "taken", takeAtOnce],
])("from %s on, nothing is sent any more", async (_, ending, end) => {
  const { hold, onEnd } = await taken();
  const ended = end();
  // From the moment of the slide, not of its answer.
  if (ending === "stop" || ending === "exit") void hold.robot.requestDance("cheer_squad");
  await ended;
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledWith(ending, false));
  expect(titles()).not.toContain("dance");
  await until(useStops, ({ unanswered }) => unanswered === 0);
  robot.received.splice(0);
  for (const [name, command] of Object.entries(hold.robot)) if (name !== "until") void (command as () => unknown)();
  await pause(100);
  expect(titles()).toEqual([]);
});

/** Exited in the middle of its dance, in the mode for dances; the robot never tells the end of that. */
async function exited() {
  robot.change({ endAfterExit: "never" });
  const { hold } = await taken(dance);
  await reported("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  await exitRun();
  robot.received.splice(0);
}

test("a robot that was exited is led out of its mode by what it reports, with a stop in sight until then", async () => {
  await exited();
  expect(hasStop()).toBe(true);
  await reported("Walk");
  expect(titles()).toEqual(["set_motion_engine"]);
  await vi.waitFor(() => expect(hasStop()).toBe(false));
});

test("while the user is in another app, nobody takes the robot, and none is led out of its mode", async () => {
  await exited();
  window.dispatchEvent(new Event("blur"));
  const onEnd = vi.fn();
  createFlow().run(async (step) => void (await step(takeRobot(step, { onEnd }))).robot.requestLieDown());
  await pause(2_500);
  expect([titles(), onEnd.mock.calls]).toEqual([[], [["left", false]]]);
  window.dispatchEvent(new Event("focus"));
  await reported("Walk");
});

test("whoever takes the robot next gets one that walks", async () => {
  await exited();
  await taken((hold) => hold.robot.requestLieDown());
  await reported("LieDown");
  robot.say("response_dance", { result: "fail" });
  await pause(1_500);
  expect([titles(), robot.state.robot_status]).toEqual([["set_motion_engine", "lie_down"], "LieDown"]);
});

test("nobody leads a stopped robot out of its mode, not even between its answer and its report", async () => {
  await exited();
  robot.answer("request_damping", { result: "success" }, { delayMs: 1_500 });
  await stopRobot();
  await pause(1_000);
  expect(titles()).toEqual(["damping", "workflow_stop", "damping", "canncel_navi"]);
});

test("a robot that leaves its mode by itself is told nothing, and has a stop until it stands", async () => {
  robot.files.files.set("/imptdata/video_mimic_sequence/action.txt", Buffer.from("time,\n60,"));
  const { hold } = await taken();
  await hold.into("imitation").requestEnterVideoMimic();
  await reported("MotionEdit");
  robot.change({ postureMs: 1_800 });
  await exitRun();
  robot.received.splice(0);
  while (robot.state.robot_status !== "Walk") {
    expect(hasStop()).toBe(true);
    await pause(20);
  }
  await pause(1_500);
  expect(titles()).toEqual([]);
});

test("whoever wants something of a robot that is out of reach does not get it later, when nobody expects that", async () => {
  const { end } = await taken(dance);
  await reported("Menu");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  end();
  void taken(({ robot }) => robot.requestLieDown());
  await pause(1_000);
  robot.comeBack();
  await reported("Walk");
  await pause(500);
  expect(titles()).not.toContain("lie_down");
});

test("a robot that has lost its link in a mode is led out of that over the next one", async () => {
  const { end } = await taken(dance);
  await reported("Menu");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  end();
  robot.comeBack();
  await reported("Walk");
});

test("the same when the link is lost once more before its dance is over", async () => {
  const { end } = await taken(async (hold) => {
    await dance(hold);
    await hold.robot.requestDance("cheer_squad");
  });
  await until(useRobotStore, (state) => state.robot.controllerSequenceState === "running");
  end();
  robot.leave();
  await pause(1_500);
  robot.comeBack();
  await reported("Walk");
});

test("a robot that would not leave one mode for another is led out of the one that it is in", async () => {
  const teaching = await taken(({ into }) => into("teaching").requestEnterTeaching());
  await reported("Teaching");
  robot.answer("request_stop_teaching", undefined);
  teaching.end();
  await vi.waitFor(() => expect(titles()).toContain("stop_teaching"));
  const { end } = await taken(dance);
  robot.recover("request_stop_teaching");
  end();
  await reported("Walk");
});

test("another robot that has the place of one in a mode is told nothing", async () => {
  const { end } = await taken(dance);
  await reported("Menu");
  end();
  await pause(300);
  link.disconnect();
  robot.change({ accid: "HU_Q73_01_002" });
  robot.received.splice(0);
  link.connect(`ws://localhost:${robot.port}`);
  await pause(2_000);
  expect(titles()).toEqual([]);
});

test.each(["away", "back"])(
  "one that was long gone stays as it is until the next job, also if its last ends while it is %s",
  async (when) => {
    const { end } = await taken(async (hold) => {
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
    expect([titles(), hasStop()]).toEqual([[], false]);
    await taken();
    expect([titles(), robot.state.robot_status]).toEqual([["set_motion_engine"], "Walk"]);
  },
);

test.each([
  ["the same robot", "HU_Q73_01_001", ["lie_down", "set_walk_vel"]],
  ["another one", "HU_Q73_01_002", []],
])("after a gap in the link, %s moves only once it has told who it is", async (_, accid, moves) => {
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  robot.change({ accid, reports: "nothing" });
  robot.comeBack();
  await until(useRobotStore, (state) => state.robot.isConnected);
  const { hold } = await taken(({ robot }) => robot.requestLieDown());
  hold.robot.setWalkVelocity(1, 0, 0);
  await pause(300);
  expect(titles()).toEqual([]);
  robot.change({ reports: "all" });
  await pause(300);
  hold.robot.setWalkVelocity(1, 0, 0);
  await pause(100);
  expect(titles()).toEqual(moves);
});

test("a thumb that came down while the robot was out of reach does not set it off once it is back", async () => {
  const driver = createDriver();
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  driver.take();
  robot.comeBack();
  await until(useRobotStore, hasReported);
  driver.send(1, 0, 0);
  await pause(100);
  expect(titles()).toEqual([]);
});

test("an imitation that nobody here has begun leaves the robot walking", async () => {
  robot.change({ controller_sequence_state: "running", current_state: "VideoMimic", robot_status: "MotionEdit" });
  await reported("MotionEdit");
  robot.change({ controller_sequence_state: "completed" });
  await reported("Walk");
  expect(titles()).toEqual(["set_walk_mode"]);
});

test("a robot that gets up has a stop, whoever has set it moving", async () => {
  robot.change({ robot_status: "StandUp" });
  await reported("StandUp");
  expect(hasStop()).toBe(true);
  robot.change({ robot_status: "Walk" });
  await reported("Walk");
  await vi.waitFor(() => expect(hasStop()).toBe(false));
});

test("a robot that agrees to get up and begins later has a stop all the time", async () => {
  robot.answer("request_standup", () => {
    setTimeout(() => robot.change({ robot_status: "StandUp" }), 700);
    return { result: "success" };
  });
  const { hold } = await taken();
  await hold.robot.requestStandup();
  hold.end("over");
  for (const end = performance.now() + 1_500; performance.now() < end; await pause(20)) expect(hasStop()).toBe(true);
});

test("an order without an answer keeps a stop in sight, also when nobody wants it any more", async () => {
  robot.answer("request_workflow_task_run", { result: "success" }, { delayMs: 500 });
  const { end } = await taken(({ robot }) => robot.requestWorkflowTaskRun("The long way"));
  end();
  expect(hasStop()).toBe(true);
  await vi.waitFor(() => expect(hasStop()).toBe(false));
});

test("a robot that answers nothing after an exit needs no stop for ever", async () => {
  for (const title of ["request_dance", "request_set_walk_mode"]) robot.answer(title, undefined);
  const { hold } = await taken((hold) => hold.into("choreography").requestSetMotionEngine(1));
  await reported("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await exitRun();
  await pause(30_000);
  expect(hasStop()).toBe(false);
});

test.each<[string, (hold: Hold) => Promise<unknown>]>([
  ["request_start_teaching", ({ robot }) => robot.requestStartTeaching("temp_teach.csv")],
  ["request_set_motion_engine", dance],
  ["request_action_sync", ({ robot }) => robot.requestActionSync({ name: "bow", music: "" })],
])("a robot that never answers %s needs no stop for ever once nobody wants that", async (title, order) => {
  robot.answer(title, undefined);
  const { end } = await taken(order);
  end();
  expect(hasStop()).toBe(true);
  await pause(11_000);
  expect(hasStop()).toBe(false);
});

test("a robot that gets up late has a stop until then, also if somebody else has taken it meanwhile", async () => {
  robot.change({ robot_status: "LieDown", postureMs: 500 });
  robot.manner("request_standup", { tarriesMs: 1_000 });
  await taken(({ robot }) => robot.requestStandup("lying"));
  (await taken()).end();
  for (; robot.state.robot_status !== "Walk"; await pause(20)) expect(hasStop()).toBe(true);
});

test("a robot that does not obey an exit goes on with what it has begun, and begins nothing new", async () => {
  robot.answer("request_interrupt_action_joystick", { result: "fail" });
  const dancing = await taken(({ robot }) => robot.requestActionSync({ name: "bow", music: "" }));
  await exitRun();
  expect(dancing.onEnd).not.toHaveBeenCalled();
  const waiting = await taken();
  await exitRun();
  expect(waiting.onEnd).toHaveBeenCalledWith("exit", false);
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["a stop by the gamepad", stopByGamepad],
])("a robot that gets up only after %s is stopped again", async (_, stop) => {
  robot.manner("request_standup", { tarriesMs: 500 });
  robot.change({ postureMs: 5_000 });
  await taken((hold) => hold.robot.requestStandup());
  await stop();
  await reported("StandUp");
  await reported("Damped");
});

test.each<[string, string, (job: Taken) => unknown]>([
  ["walk", "set_walk_mode", ({ hold }) => hold.robot.requestSetWalkMode().catch(() => {})],
  ["lie down", "lie_down", ({ hold }) => hold.robot.requestLieDown().catch(() => {})],
  ["be led out of its mode", "set_walk_mode", ({ end }) => end()],
])("a robot that was to %s, and does so only after its stop, is stopped again", async (_, title, tell) => {
  const job = await taken((hold) => hold.into("choreography").requestSetMotionEngine(1));
  await reported("Menu");
  robot.manner(`request_${title}`, { tarriesMs: 500 });
  robot.change({ postureMs: 5_000 });
  tell(job);
  await vi.waitFor(() => expect(titles()).toContain(title), 3_000);
  await stopRobot();
  await vi.waitFor(() => expect(robot.state.isShifting).toBe(true));
  await reported("Damped");
});

test("a robot that gets up twice after its stop, for two orders, is stopped each time", async () => {
  robot.change({ robot_status: "LieDown", postureMs: 5_000 });
  robot.manner("request_standup", { tarriesMs: 700 });
  robot.manner("request_set_walk_mode", { tarriesMs: 1_500 });
  await taken((hold) => hold.robot.requestStandup("lying"));
  await taken((hold) => hold.robot.requestSetWalkMode());
  await vi.waitFor(() => expect(titles()).toContain("set_walk_mode"));
  await stopRobot();
  for (const status of ["StandUp", "Damped", "IkStand", "Damped"]) await reported(status);
});

test.each<[string, () => unknown]>([
  ["after its exit", () => {}],
  ["after its exit, under a thumb,", () => takeAtOnce().end("over")],
])("a dance that the robot begins only %s is ended again", async (_, then) => {
  robot.change({ tempo: 1 });
  robot.manner("request_dance", { tarriesMs: 500 });
  const { hold } = await taken(dance);
  await reported("Menu");
  hold.robot.requestDance("cheer_squad").catch(() => {});
  await exitRun();
  then();
  const isRunning = (wanted: boolean) =>
    until(useRobotStore, (state) => (state.robot.controllerSequenceState === "running") === wanted, 2_000);
  expect([await isRunning(true), await isRunning(false)]).toEqual([true, true]);
});

const dancing = { robot_status: "Menu", current_state: "Menu", controller_sequence_state: "running" };
test.each<[string, () => unknown]>([
  ["whoever stands a stopped robot up at its gamepad", () => robot.change({ robot_status: "StandUp" })],
  [
    "whoever has the tablet's next robot",
    () => {
      link.disconnect();
      robot.change({ accid: "HU_Q73_01_002", robot_status: "StandUp" });
      link.connect(`ws://localhost:${robot.port}`);
    },
  ],
])("%s may have it dance, though the last dance was never answered", async (_, standUp) => {
  robot.answer("request_dance", undefined);
  await taken(({ robot }) => robot.requestDance("cheer_squad"));
  await stopRobot();
  await reported("Damped");
  standUp();
  await reported("StandUp");
  robot.change(dancing);
  await reported("Menu");
  await pause(300);
  expect(robot.state.robot_status).toBe("Menu");
});

test("a robot that walks between two imitations is led out of the last one, too", async () => {
  const { end } = await taken();
  const imitating = { ...dancing, robot_status: "MotionEdit", current_state: "VideoMimic" };
  for (const robot_status of ["IkStand", "Walk"]) {
    robot.change({ robot_status });
    await reported(robot_status);
    robot.change(imitating);
    await reported("MotionEdit");
  }
  robot.change({ controller_sequence_state: "completed" });
  end();
  await reported("Walk");
});
