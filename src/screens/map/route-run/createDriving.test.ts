import { expect, test, vi } from "vitest";

import { endings, reported } from "@/content/run/simulated";
import { createFlow } from "@/core/flow";
import { leaveRobot, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { useHand } from "@/robot-controls/hand/useHand";
import { everyCommand } from "@/robot-link/link";

import { openRouteRun } from "./createRouteRun";
import { watchRoute } from "./watchRoute";
import {
  account,
  hasStop,
  isAt,
  isWalking,
  loseLink,
  museum,
  onChanged,
  open,
  pass,
  robot,
  run,
  sent,
  setOff,
  state,
  tips,
  told,
  until,
} from "./simulatedTour";

/** Tells once it has the robot. */
function takeForJob() {
  const begun = vi.fn();
  createFlow().run(async (step) => (await step(takeRobot(step)), begun()));
  return begun;
}

test.each([
  ["the tour's stop", () => run.stop()],
  ["an emergency stop", () => endings.stop()],
  ["a lost link", () => endings.drop(robot)],
  ["leaving", leaveRobot],
])("no start follows %s", async (_, ending) => {
  await isAt("ready");
  robot.manner("request_canncel_navi", { delayMs: 100 });
  for (const ms of [60, 500]) {
    robot.change({ robot_status: "Walk" });
    run.start();
    await pass(ms);
    told();
    await ending();
    await pass(700);
    expect(sent("start_task")).toBe(0);
  }
});

test("an emergency stop ends the route too, or the robot would walk on once it stands", async () => {
  await setOff();
  await endings.stop();
  await isAt("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test.each<[string, () => unknown]>([
  ["a job that takes the robot", takeForJob],
  ["a thumb on a pad", () => takeAtOnce().end("over")],
  ["a stop by the gamepad", () => robot.change({ robot_status: "Damped" })],
])("%s ends the route", async (_, take) => {
  await setOff();
  run.end();
  take();
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
  expect(state().stage).toBe("ready");
});

test("a robot that waits may be driven round an obstacle; any other job ends its route", async () => {
  await setOff();
  run.pause();
  await isAt("paused");
  const driving = takeAtOnce();
  driving.robot.setWalkVelocity(1, 0, 0);
  await pass(200);
  driving.end("over");
  expect([robot.state.isNavigating, hasStop()]).toEqual([true, true]);
  run.resume();
  await until(() => expect(robot.state.isPaused).toBe(false));

  run.pause();
  await isAt("paused");
  takeAtOnce();
  takeForJob();
  await isAt("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test("a tour that ends while its robot is driven leaves no stop behind", async () => {
  await setOff();
  await pass(1_200);
  run.pause();
  await isAt("paused");
  run.end();
  const driving = takeAtOnce();
  robot.change({ isNavigating: false, isPaused: false, loaded_task_name: "" });
  await isAt("ready");
  driving.end("over");
  expect([useHand.getState().hold, hasStop()]).toEqual([undefined, false]);
});

test("a tour that waits goes on after a link that is lost under a thumb, and after another route was looked at", async () => {
  await setOff();
  run.pause();
  await isAt("paused");
  takeAtOnce();
  await loseLink();
  await pass(1_500);
  expect(state().stage).toBe("paused");

  run.end();
  openRouteRun("Ground floor", museum).follow(onChanged);
  await until(() => expect(onChanged).toHaveBeenCalled());
  open();
  expect(state().stage).toBe("paused");
  told();
  run.resume();
  await until(() => expect(state().status).toBe("inProgress"));
  expect([sent("continue_task"), sent("canncel_navi")]).toEqual([1, 0]);
});

test("a robot that another tablet sends off at any time has a stop, and whoever takes it ends its route", async () => {
  await isAt("ready");
  run.end();
  const end = watchRoute();
  await pass(300);
  robot.change({ isNavigating: true });
  await until(() => expect(hasStop()).toBe(true));
  takeAtOnce().end("over");
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
  end();
});

test("a tour that another tablet begins under a thumb does not go on under the next one, however soon that comes", async () => {
  await isAt("ready");
  run.end();
  const end = watchRoute();
  await pass(300);
  takeAtOnce();
  robot.change({ isNavigating: true });
  await pass(2_500);
  takeAtOnce().end("over");
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
  end();
});

test("a robot that lies stopped on its way when the app finds it does not walk on once it stands", async () => {
  await isAt("ready");
  run.end();
  robot.change({ isNavigating: true, robot_status: "Damped" });
  await pass(300);
  const end = watchRoute();
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
  end();
});

test("a tour whose screen was covered for a while is still the same one", async () => {
  const end = watchRoute();
  await isAt("ready");
  run.end();
  await pass(3_000);
  run.follow(onChanged);
  for (let tours = 0; tours < 2; tours++) {
    run.start();
    await isWalking();
    await pass(3_000);
    expect(robot.state.isNavigating).toBe(true);
    run.stop();
    await until(() => expect(hasStop()).toBe(false));
  }
  // Another tablet sends it off on the same route, which was edited.
  run.end();
  run.store.setState({ goals: [{}] });
  robot.change({ isNavigating: true });
  await until(() => expect([state().stage, state().goals.length]).toEqual(["running", 3]));
  end();
});

test("a robot that keeps its route at a stop is told again, before it stands", async () => {
  await setOff();
  run.end();
  robot.answer("request_canncel_navi", undefined);
  await endings.stop();
  robot.recover("request_canncel_navi");
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
});

test.each<[string, () => unknown]>([
  ["under the next job", () => takeAtOnce()],
  ["once it stands again", () => robot.change({ robot_status: "Damped" })],
])("a robot that agrees to stop and walks on does not do so %s", async (_, take) => {
  await setOff();
  run.stop();
  await isAt("ready");
  robot.change({ isNavigating: true });
  take();
  await until(() => expect(robot.state.isNavigating).toBe(false));
  useHand.getState().hold?.end("over");
});

test("a tour that begins only after its stop is ended again; one that is never answered leaves no stop behind", async () => {
  await isAt("ready");
  robot.manner("request_start_task", { startDelayMs: 3_000 });
  run.start();
  await isAt("running");
  await pass(500);
  run.stop();
  await isAt("ready");
  await pass(5_000);
  expect(robot.state.isNavigating).toBe(false);

  for (const isStopHeard of [true, false]) {
    robot.answer("request_start_task", undefined);
    run.start();
    await isAt("running");
    if (!isStopHeard) robot.answer("request_canncel_navi", undefined);
    run.stop();
    await until(() => expect(hasStop()).toBe(false), 25_000);
  }
});

test("a tour that was stopped before it began does not end the next one on another route", async () => {
  await isAt("ready");
  run.start();
  await isAt("running");
  run.stop();
  await isAt("ready");
  run.end();
  await everyCommand.requestLoadTask("Ground floor");
  open("Ground floor");
  await setOff();
  await pass(5_000);
  expect([state().stage, robot.state.isNavigating]).toEqual(["running", true]);
});

test("a robot that is told to wait before it has set off, or gone on, waits", async () => {
  robot.change({ tempo: 1 });
  await isAt("ready");
  robot.manner("request_start_task", { startDelayMs: 3_000 });
  robot.answer("request_pause_task", { result: "success" });
  run.start();
  await isAt("running");
  run.pause();
  await isAt("paused");
  await pass(3_500);
  expect([state().stage, robot.state.isNavigating, robot.state.isPaused]).toEqual(["paused", true, true]);

  robot.manner("request_continue_task", { startDelayMs: 3_000 });
  run.resume();
  await pass(500);
  run.pause();
  await isAt("paused");
  await pass(3_000);
  expect([state().stage, robot.state.isPaused]).toEqual(["paused", true]);

  // Or without a word.
  robot.answer("request_continue_task", undefined);
  run.resume();
  run.pause();
  await isAt("paused");
  robot.change({ isPaused: false });
  await until(() => expect(robot.state.isPaused).toBe(true), 1_500);
  run.stop();
  await until(() => expect(hasStop()).toBe(false), 25_000);
});

test("a robot that stops without a word has not failed", async () => {
  await setOff();
  await pass(1_200);
  robot.answer("request_canncel_navi", undefined);
  run.stop();
  robot.change({ isNavigating: false });
  await isAt("ready");
  await pass(5_200);
  expect([tips.at(-1), state().troubles]).toEqual(["Control mode set to automatic successfully", []]);
});

test("a tour that another tablet has begun while the link was lost goes on, though the last one was stopped", async () => {
  await setOff();
  run.stop();
  await isAt("ready");
  takeAtOnce().end("over");
  run.end();
  robot.leave();
  await pass(3_000);
  robot.comeBack();
  robot.change({ isNavigating: true });
  await reported();
  run.follow(onChanged);
  await isAt("running");
  await pass(3_000);
  expect([robot.state.isNavigating, hasStop()]).toEqual([true, true]);
});

test.each<[string, () => unknown]>([
  ["refuses", () => robot.answer("request_canncel_navi", { result: "fail" })],
  ["only promises", () => robot.answer("request_system_status", () => account(true))],
])("whoever takes a robot that %s to end its route waits until it stands", async (_, goOn) => {
  robot.change({ tempo: 1 });
  await setOff();
  run.end();
  goOn();
  const begun = takeForJob();
  await pass(15_000);
  expect([begun.mock.calls, hasStop()]).toEqual([[], true]);
  for (const title of ["canncel_navi", "system_status"]) robot.recover(`request_${title}`);
  await until(() => expect([robot.state.isNavigating, begun.mock.calls.length]).toEqual([false, 1]));
});

test("whoever waits for the robot does not wait for a tour that another tablet begins meanwhile", async () => {
  await setOff();
  told();
  await until(() => expect(sent("system_status")).toBe(1));
  await pass(500);
  const begun = takeForJob();
  await until(() => expect(state().staleReports).toBe(0));
  robot.change({ isNavigating: true });
  await until(() => expect(begun).toHaveBeenCalled());
  expect(robot.state.isNavigating).toBe(false);
});

test("a robot that says nothing of its way keeps nobody waiting for long", async () => {
  await setOff();
  run.end();
  robot.answer("request_system_status", undefined);
  const begun = takeForJob();
  await until(() => expect(begun).toHaveBeenCalled());
  robot.recover("request_system_status");
});

test("a stop ends also a route of which the app knows nothing, or the robot would walk on once it stands", async () => {
  run.end();
  robot.change({ isNavigating: true });
  await endings.stop();
  await until(() => expect(robot.state.isNavigating).toBe(false));
});
