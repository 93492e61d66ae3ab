import { expect, onTestFinished, test, vi } from "vitest";

import { endings, toastNow } from "@/content/run/simulated";
import { createFlow } from "@/core/flow";
import { endPreparingJob, takeAtOnce, takeRobot } from "@/robot-controls/activity/takeRobot";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { uncheckedApi } from "@/robot-link/link";

import { createRouteRun } from "./createRouteRun";
import { watchForTours } from "./watchForTours";
import {
  statusReply,
  hasStopSlider,
  waitForStage,
  waitForWalking,
  loseLink,
  museum,
  onChanged,
  openTour,
  pass,
  robot,
  run,
  countReceived,
  startTour,
  state,
  tips,
  told,
  waitFor,
  leaveTour,
  returnToTour,
} from "./simulatedTour";

/** Starts a job that takes the robot. The returned mock is called when the job has got the robot. */
function takeForJob() {
  const begun = vi.fn();
  createFlow().run(async (step) => (await step(takeRobot(step)), begun()));
  return begun;
}

test.each([
  ["the tour's stop", () => run.stop()],
  ["an emergency stop", () => endings.stop()],
  ["a lost link", () => endings.drop(robot)],
  ["leaving", endPreparingJob],
])("after %s, the tour does not start any more", async (_, ending) => {
  await waitForStage("ready");
  robot.manner("request_canncel_navi", { delayMs: 100 });
  for (const ms of [60, 500]) {
    robot.change({ robot_status: "Walk" });
    run.start();
    await pass(ms);
    told();
    await ending();
    await pass(700);
    expect(countReceived("start_task")).toBe(0);
  }
});

test("if the robot answers the start only after a stop, it gets no further command for the tour", async () => {
  await waitForStage("ready");
  robot.manner("request_start_task", { delayMs: 600 });
  run.start();
  await waitForStage("running");
  await endings.stop();
  await pass(2_000);
  expect(countReceived("set_control_mode")).toBe(0);
});

test("an emergency stop also ends the tour, so that the robot does not continue it when it stands again", async () => {
  await startTour();
  await endings.stop();
  await waitForStage("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test.each<[string, () => unknown]>([
  ["another job", takeForJob],
  ["driving with the pads", () => takeAtOnce().end("over")],
  ["a stop with the gamepad", () => robot.change({ robot_status: "Damped" })],
])("%s ends the tour", async (_, take) => {
  await startTour();
  leaveTour();
  take();
  await waitFor(() => expect([robot.state.isNavigating, hasStopSlider()]).toEqual([false, false]));
  expect(state().stage).toBe("ready");
});

test("a paused robot can be driven around an obstacle; any other job ends its tour", async () => {
  await startTour();
  run.pause();
  await waitForStage("paused");
  const driving = takeAtOnce();
  driving.robot.setWalkVelocity(1, 0, 0);
  await pass(200);
  driving.end("over");
  expect([robot.state.isNavigating, hasStopSlider()]).toEqual([true, true]);
  run.resume();
  await waitFor(() => expect(robot.state.isPaused).toBe(false));

  run.pause();
  await waitForStage("paused");
  takeAtOnce();
  takeForJob();
  await waitFor(() => expect([state().stage, robot.state.isNavigating]).toEqual(["ready", false]));
});

test("if a tour ends while the user drives the robot, the tour's stop slider disappears", async () => {
  await startTour();
  await pass(1_200);
  run.pause();
  await waitForStage("paused");
  leaveTour();
  const driving = takeAtOnce();
  robot.change({ isNavigating: false, isPaused: false, loaded_task_name: "" });
  await waitForStage("ready");
  await pass(1_200);
  driving.end("over");
  expect([useActivity.getState().hold, hasStopSlider()]).toEqual([undefined, false]);
});

test("a paused tour can be resumed after a lost link, and after the user has opened another route", async () => {
  await startTour();
  run.pause();
  await waitForStage("paused");
  takeAtOnce();
  await loseLink();
  await pass(1_500);
  expect(state().stage).toBe("paused");

  leaveTour();
  createRouteRun("Ground floor", museum).follow(onChanged);
  await waitFor(() => expect(onChanged).toHaveBeenCalled());
  openTour();
  expect(state().stage).toBe("paused");
  told();
  run.resume();
  await waitFor(() => expect(robot.state.isPaused).toBe(false));
  expect(told().filter((command) => /continue_task|canncel_navi/.test(command))).toEqual(["continue_task"]);
});

test("if the robot was on a tour while the app was closed, there is a stop slider, and driving the robot ends the tour", async () => {
  await waitForStage("ready");
  leaveTour();
  robot.change({ isNavigating: true });
  onTestFinished(watchForTours());
  await waitFor(() => expect(hasStopSlider()).toBe(true));
  takeAtOnce().end("over");
  await waitFor(() => expect([robot.state.isNavigating, hasStopSlider()]).toEqual([false, false]));
});

test("if the app finds a robot that was stopped on a tour, it ends that tour", async () => {
  await waitForStage("ready");
  leaveTour();
  robot.change({ isNavigating: true, robot_status: "Damped" });
  await pass(300);
  onTestFinished(watchForTours());
  await waitFor(() => expect([robot.state.isNavigating, hasStopSlider()]).toEqual([false, false]));
});

test("after its screen was covered for a while, a tour can be started and stopped as before", async () => {
  onTestFinished(watchForTours());
  await waitForStage("ready");
  leaveTour();
  await pass(3_000);
  returnToTour();
  for (let tours = 0; tours < 2; tours++) {
    run.start();
    await waitForWalking();
    await pass(3_000);
    expect(robot.state.isNavigating).toBe(true);
    run.stop();
    await waitFor(() => expect(hasStopSlider()).toBe(false));
  }
});

test("if the robot does not end its tour after a stop, it is told again", async () => {
  await startTour();
  leaveTour();
  robot.answer("request_canncel_navi", undefined);
  await endings.stop();
  robot.recover("request_canncel_navi");
  await waitFor(() => expect([robot.state.isNavigating, hasStopSlider()]).toEqual([false, false]));
});

test.each<[string, () => unknown]>([
  ["when the next job begins", () => takeAtOnce()],
  ["when it was stopped", () => robot.change({ robot_status: "Damped" })],
])("if the robot confirms the end of its tour and continues, the tour is ended %s", async (_, take) => {
  await startTour();
  run.stop();
  await waitForStage("ready");
  robot.change({ isNavigating: true });
  take();
  await waitFor(() => expect(robot.state.isNavigating).toBe(false));
  useActivity.getState().hold?.end("over");
});

test("if the robot starts a tour only after its stop, the tour is ended; if it never answers, the stop slider disappears in the end", async () => {
  await waitForStage("ready");
  robot.manner("request_start_task", { startDelayMs: 3_000 });
  run.start();
  await waitForStage("running");
  await pass(500);
  run.stop();
  await waitForStage("ready");
  await pass(5_000);
  expect(robot.state.isNavigating).toBe(false);

  for (const isStopHeard of [true, false]) {
    robot.answer("request_start_task", undefined);
    run.start();
    await waitForStage("running");
    if (!isStopHeard) robot.answer("request_canncel_navi", undefined);
    run.stop();
    await waitFor(() => expect(hasStopSlider()).toBe(false), 25_000);
  }
});

test("after a tour was stopped before its start, the next one on another route is not ended", async () => {
  await waitForStage("ready");
  run.start();
  await waitForStage("running");
  run.stop();
  await waitForStage("ready");
  leaveTour();
  await uncheckedApi.requestLoadTask("Ground floor");
  openTour("Ground floor");
  await startTour();
  await pass(5_000);
  expect([state().stage, robot.state.isNavigating]).toEqual(["running", true]);
});

test("if the robot has refused to end a paused tour, the tour can be resumed, and is not ended after that", async () => {
  await startTour();
  run.pause();
  await waitForStage("paused");
  robot.answer("request_canncel_navi", { result: "fail" });
  run.stop();
  await waitFor(() => expect(tips.at(-1)).toBe("Execution Failed"));
  run.resume();
  robot.recover("request_canncel_navi");
  await pass(3_000);
  expect([state().stage, robot.state.isNavigating, robot.state.isPaused]).toEqual(["running", true, false]);
});

test("if the robot ends its tour without an answer, no failure is shown", async () => {
  await startTour();
  await pass(1_200);
  robot.answer("request_canncel_navi", undefined);
  run.stop();
  robot.change({ isNavigating: false });
  await waitForStage("ready");
  await pass(5_200);
  expect([tips.at(-1), state().hasFailed]).toEqual(["Control mode set to automatic successfully", false]);
});

test.each<[string, () => unknown]>([
  ["refuses to end its tour", () => robot.answer("request_canncel_navi", { result: "fail" })],
  ["only promises to end its tour", () => robot.answer("request_system_status", () => statusReply(true))],
])("if the robot %s, the next job does not begin, and the user is told", async (_, goOn) => {
  robot.change({ tempo: 1 });
  await startTour();
  leaveTour();
  goOn();
  const begun = takeForJob();
  await pass(11_000);
  expect([begun.mock.calls, hasStopSlider(), toastNow()]).toEqual([[], true, expect.stringMatching(/is running/)]);
  for (const title of ["canncel_navi", "system_status"]) robot.recover(`request_${title}`);
  await waitFor(() => expect(robot.state.isNavigating).toBe(false));
});

test("a stop also ends a tour that the app does not know", async () => {
  leaveTour();
  robot.change({ isNavigating: true });
  await endings.stop();
  await waitFor(() => expect(robot.state.isNavigating).toBe(false));
});
