import { expect, test } from "vitest";

import { waitForReport } from "@/content/run/simulated";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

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
  route,
  run,
  countReceived,
  startTour,
  state,
  tips,
  told,
  waitFor,
  initialRobotState,
  leaveTour,
  returnToTour,
} from "./simulatedTour";

test("a tour finishes once, and the next one does not finish because of the old reports", async () => {
  robot.change({ tempo: 40 });
  await waitForStage("ready");
  for (let tours = 0; tours < 2; tours++) {
    run.start();
    await waitForWalking();
    expect(hasStopSlider()).toBe(true);
    await waitFor(() => expect(state().isSuccessShown).toBe(true));
    expect(state().stage).toBe("finished");
    run.closeSuccess();
    await waitFor(() => expect(hasStopSlider()).toBe(false));
    await pass(1_200);
    expect(state().isSuccessShown).toBe(false);
  }
  expect(tips).not.toContain("Execution Failed");
});

test("Pause and Stop stay while the robot may walk; Start returns only after a refusal", async () => {
  await waitForStage("ready");
  robot.answer("request_start_task", undefined);
  run.start();
  await waitForStage("running");
  await pass(5_200);
  expect(state().stage).toBe("running");
  robot.answer("request_start_task", { result: "fail" });
  run.start();
  await waitFor(() => expect(tips.at(-1)).toBe("Execution Failed"));
  await waitForStage("ready");
});

test("if the robot walks before it answers, the tour is in progress, and no failure is shown", async () => {
  await waitForStage("ready");
  robot.manner("request_start_task", { delayMs: 7_000 });
  tips.length = 0;
  run.start();
  await waitForStage("running");
  await pass(6_000);
  expect([tips, state().hasFailed]).toEqual([[], false]);
  await waitFor(() => expect(tips).toContain("Task started successfully"));
});

test("a late answer to Pause counts, but not after a stop", async () => {
  await startTour();
  robot.manner("request_pause_task", { delayMs: 5_300 });
  run.pause();
  await waitForStage("paused");

  run.resume();
  robot.manner("request_pause_task", { delayMs: 600 });
  run.pause();
  run.stop();
  await waitForStage("ready");
  await pass(900);
  expect(state().stage).toBe("ready");
});

test.each([
  ["the next tour", () => {}],
  ["a tour after the screen was opened again", () => (leaveTour(), openTour())],
])("a late answer to Stop does not remove the stop slider of %s", async (_, comeBack) => {
  robot.change({ tempo: 1 });
  await startTour();
  robot.manner("request_canncel_navi", { delayMs: 4_000 });
  run.stop();
  await waitFor(() => expect(robot.state.isNavigating).toBe(false));
  robot.recover("request_canncel_navi");
  robot.manner("request_start_task", { delayMs: 6_000 });
  comeBack();
  await pass(1_000);
  run.start();
  await waitForWalking();
  await pass(4_000);
  expect([state().stage, hasStopSlider()]).toEqual(["running", true]);
});

test("if the user opens a route that the robot is walking, there is a stop slider and no prompt", async () => {
  await startTour();
  leaveTour();
  openTour();
  await waitForStage("running");
  expect([hasStopSlider(), state().prompt]).toEqual([true, undefined]);
});

test("if the robot is on a tour that the app has not started, the user can stop it", async () => {
  await waitForStage("ready");
  robot.change({ isNavigating: true });
  await waitForStage("running");
  run.stop();
  await waitFor(() => expect([robot.state.isNavigating, hasStopSlider()]).toEqual([false, false]));
});

test("after a lost link, a tour can be paused and stopped; if the robot has forgotten it, it is over", async () => {
  await startTour();
  run.pause();
  await waitForStage("paused");
  await loseLink();
  await pass(3_000);
  expect(state().stage).toBe("paused");

  robot.change({ isNavigating: false, isPaused: false, loaded_task_name: "" });
  await loseLink();
  await waitForStage("ready");
  await waitFor(() => expect([robot.state.loaded_task_name, hasStopSlider()]).toEqual([route, false]));
});

test("after the user has left the screen of a tour, all screens have a stop slider until the robot has arrived", async () => {
  robot.change({ tempo: 1 });
  await waitForStage("ready");
  run.start();
  await waitForStage("running");
  leaveTour();
  await pass(6_000);
  expect(hasStopSlider()).toBe(true);
  robot.change({ isNavigating: false });
  await pass(6_000);
  // The robot may be standing at a guide point.
  expect(hasStopSlider()).toBe(true);
  robot.change({ passed: [0, 1, 2] });
  await pass(6_000);
  expect([hasStopSlider(), useActivity.getState().hold]).toEqual([false, undefined]);
});

test("if the tablet is connected to another robot, the stop slider of the tour disappears, and does not return", async () => {
  await startTour();
  leaveTour();
  for (const [accid, stops] of [
    [initialRobotState.accid, 1] as const,
    ["HU_Q73_01_777", 0] as const,
    [initialRobotState.accid, 0] as const,
  ]) {
    link.disconnect();
    robot.change({ accid });
    link.connect(useRobotStore.getState().wsUrl);
    await waitForReport();
    await waitFor(() => expect([hasStopSlider(), state().stage]).toEqual(stops ? [true, "running"] : [false, "ready"]));
  }
});

test("each visit loads the route once, however long that takes, and a failure is shown once", async () => {
  leaveTour();
  robot.change({ loadRouteMs: 2_500, loaded_task_name: route });
  await pass(200);
  told();
  openTour();
  await waitForStage("ready");
  await pass(1_200);
  expect(countReceived("load_task")).toBe(1);

  robot.change({ loaded_task_name: "" });
  robot.answer("request_load_task", { result: "fail" });
  leaveTour();
  tips.length = 0;
  openTour();
  await waitFor(() => expect(countReceived("load_task")).toBe(1));
  await pass(2_200);
  expect([countReceived("load_task") > 0, tips, state().prompt]).toEqual([true, ["Execution Failed"], "loadTask"]);
});

test("if a route is edited during a tour, the robot finishes the old version; the next tour has the new one", async () => {
  const task = robot.maps.get(museum)!.tasks.find(({ description }) => description.task_name === route)!;
  const { goals } = task;
  robot.change({ tempo: 40 });
  await startTour();
  leaveTour();
  task.goals = goals.slice(1);
  returnToTour();
  await waitForStage("finished");
  expect(state().goals).toHaveLength(3);
  leaveTour();
  openTour();
  await waitFor(() => expect([state().stage, state().goals.length]).toEqual(["ready", 2]));
  task.goals = goals;
});

test("if the robot starts its tour, but does not switch to automatic mode, the user is told", async () => {
  robot.answer("request_set_control_mode", { result: "fail" });
  await startTour();
  await waitFor(() => expect(tips.at(-1)).toBe("Failed to set control mode"));
  robot.recover("request_set_control_mode");
});

test("a refused status or position is shown as an error until the robot reports it again", async () => {
  await waitForStage("ready");
  const faults = () => [state().isStatusRefused, state().isPositionRefused, state().position === null];
  robot.answer("request_system_status", { result: "fail" });
  robot.answer("request_get_localization_status", { result: "fail" });
  await waitFor(() => expect(faults()).toEqual([true, true, true]));
  robot.recover("request_system_status");
  robot.recover("request_get_localization_status");
  await waitFor(() => expect(faults()).toEqual([false, false, false]));
  expect(state().hasFailed).toBe(false);
  expect(tips).not.toContain("Execution Failed");
});

test("if the guide points cannot be read, the user is told", async () => {
  leaveTour();
  robot.answer("request_get_task_detail", { result: "fail" });
  openTour();
  await waitFor(() => expect(tips).toContain("Execution Failed"));
  robot.recover("request_get_task_detail");
});

test("if the robot ends its tour only after it has refused to, nothing is shown as failed any more", async () => {
  await startTour();
  await pass(1_200);
  robot.answer("request_canncel_navi", { result: "fail" });
  run.stop();
  await waitFor(() => expect(state().hasFailed).toBe(true));
  robot.recover("request_canncel_navi");
  await waitForStage("ready");
  expect(state().hasFailed).toBe(false);
});

test("if the robot switches its guidance on without an answer, no failure is shown", async () => {
  robot.answer("request_set_interact_guidance_mode", undefined);
  robot.change({ interact_guidance_mode: false });
  await waitFor(() => expect(countReceived("set_interact_guidance_mode")).toBeGreaterThan(0));
  robot.change({ interact_guidance_mode: true });
  await pass(7_000);
  expect(tips).not.toContain("Failed to set interactive guidance mode");
});

test("if the robot does not know its position, the user is asked to help; a closed prompt stays closed", async () => {
  leaveTour();
  robot.change({ isLocated: false, loaded_task_name: "" });
  openTour();
  await waitFor(() => expect(state().prompt).toBe("autoRelocation"));
  run.confirmPrompt();
  await waitForStage("ready");
  expect([state().prompt, tips]).toEqual([
    undefined,
    ["Relocation activated successfully", "Task loaded successfully"],
  ]);

  leaveTour();
  robot.change({ isLocated: false, loaded_task_name: "" });
  openTour();
  await waitFor(() => expect(state().prompt).toBe("autoRelocation"));
  // The robot needs a while to find its position.
  robot.answer("request_set_auto_relocation", undefined);
  tips.length = 0;
  run.confirmPrompt();
  await pass(7_000);
  expect([tips, state().prompt]).toEqual([[], "autoRelocation"]);
  run.closePrompt();
  await pass(1_500);
  expect(state().prompt).toBeUndefined();
});

test("if the robot has loaded another route, the screen closes, once", async () => {
  await waitForStage("ready");
  robot.manner("request_system_status", { delayMs: 1_500 });
  await pass(1_200);
  robot.change({ loaded_task_name: "Ground floor" });
  await waitFor(() => expect(onChanged).toHaveBeenCalled());
  await pass(2_000);
  expect(onChanged).toHaveBeenCalledOnce();
  expect(tips.at(-1)).toBe("Current map and task have changed, please reselect");
  expect(robot.state.loaded_task_name).toBe("Ground floor");
});

test("if the robot confirms a stop and continues, the tour is still in progress, and the robot is told again", async () => {
  robot.change({ tempo: 1 });
  await startTour();
  await pass(1_500);
  robot.answer("request_canncel_navi", () => {
    setImmediate(() => robot.change({ isNavigating: true }));
    return { result: "success" };
  });
  run.stop();
  await pass(5_000);
  expect([state().stage, hasStopSlider()]).toEqual(["running", true]);
  robot.recover("request_canncel_navi");
  await waitFor(() => expect([state().stage, hasStopSlider()]).toEqual(["ready", false]));
});

test("a tour is finished at the last guide point, but has a stop slider while the robot is still walking", async () => {
  robot.change({ tempo: 40 });
  await waitForStage("ready");
  let isHome = false;
  robot.answer("request_system_status", () =>
    statusReply(robot.state.isNavigating || (robot.state.passed.length === 3 && !isHome)),
  );
  run.start();
  await waitForWalking();
  await waitForStage("finished");
  await pass(3_000);
  expect([state().isSuccessShown, hasStopSlider()]).toEqual([true, true]);
  isHome = true;
  await waitFor(() => expect(hasStopSlider()).toBe(false));
  robot.recover("request_system_status");
});
