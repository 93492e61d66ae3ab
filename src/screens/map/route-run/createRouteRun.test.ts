import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";

import { endings, type Simulated, startSimulated } from "@/content/run/simulated";
import { useLowerEdge } from "@/core/overlays/lowerEdgeStore";
import { pause } from "@/core/flow";
import { useStopsInSight } from "@/robot-controls/stop/stopsInSight";

import { createRouteRun } from "./createRouteRun";

const museum = "City Museum, floor 1";
const route = "Short visit";

let { robot, told, stop }: Simulated = await startSimulated("127.0.0.141");
const usual = structuredClone(robot.state);
const tips: string[] = [];
useLowerEdge.subscribe(({ tips: now }, before) => {
  for (const tip of now) if (!before.tips.includes(tip)) tips.push(tip.title);
});
const onChanged = vi.fn();
let run: ReturnType<typeof createRouteRun>;
const state = () => run.store.getState();
const isAt = (stage: string) => vi.waitFor(() => expect(state().stage).toBe(stage));
const sent = (title: string) => told().filter((command) => command.startsWith(title)).length;
const faults = ["system_status", "load_task", "start_task", "pause_task", "canncel_navi", "get_localization_status"];

beforeEach(() => {
  for (const fault of faults) robot.recover(`request_${fault}`);
  robot.change({ ...usual, interact_guidance_mode: true, loadRouteMs: 100 });
  told();
  tips.length = 0;
  onChanged.mockClear();
  run = createRouteRun(route, museum, onChanged);
  run.follow();
});
afterEach(async () => {
  run.end();
  robot.recover("request_canncel_navi");
  tips.length = 0;
  run.stop();
  await vi.waitFor(() => expect(tips).toContain("Task stopped successfully"));
});
afterAll(() => stop());

test("a tour is walked to its end, and ends once; a robot that forgets its route gets it again", async () => {
  robot.change({ forgetsRoute: true, tempo: 40 });
  for (let tours = 0; tours < 2; tours++) {
    await isAt("ready");
    run.start();
    await isAt("running");
    expect(useStopsInSight.getState().movements).toBe(1);
    await vi.waitFor(() => expect(state().isFinished).toBe(true));
    expect([state().stage, useStopsInSight.getState().movements]).toEqual(["ready", 0]);
    run.store.setState({ isFinished: false });
    // What the run has left behind ends nothing.
    await vi.waitFor(() => expect(robot.state.loaded_task_name).toBe(""));
    expect(state().isFinished).toBe(false);
    run.start();
    await vi.waitFor(() => expect(tips).toContain("Execution Failed"));
    await vi.waitFor(() => expect(robot.state.loaded_task_name).toBe(route));
    tips.length = 0;
  }
});

test.each([
  ["the tour's stop", () => run.stop()],
  ["an emergency stop", () => endings.stop()],
  ["a lost link", () => endings.drop(robot)],
  ["leaving", () => run.end()],
])("no start follows %s", async (_, ending) => {
  await isAt("ready");
  robot.manner("request_canncel_navi", { delayMs: 100 });
  for (const ms of [60, 500]) {
    robot.change({ robot_status: "Walk" });
    run.start();
    await pause(ms);
    told();
    await ending();
    await pause(700);
    expect(sent("start_task")).toBe(0);
  }
});

test("an emergency stop ends the route too, or the robot would walk on once it stands", async () => {
  await isAt("ready");
  run.start();
  await vi.waitFor(() => expect(robot.state.isNavigating).toBe(true));
  await endings.stop();
  await isAt("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test("Pause and Stop stay while the robot may walk: only a refusal brings Start back", async () => {
  await isAt("ready");
  robot.answer("request_start_task", undefined);
  run.start();
  await isAt("running");
  await pause(5_200);
  expect([state().stage, tips.at(-1), state().troubles]).toEqual(["running", "Execution Failed", ["command"]]);
  robot.answer("request_start_task", { result: "fail" });
  run.start();
  await isAt("ready");
  await vi.waitFor(() => expect(tips.at(-1)).toBe("Execution Failed"));
});

test("an answer to Pause counts also after its time; one that a stop has overtaken does not", async () => {
  await isAt("ready");
  run.start();
  await vi.waitFor(() => expect(robot.state.isNavigating).toBe(true));
  robot.manner("request_pause_task", { delayMs: 5_300 });
  run.pause();
  await vi.waitFor(() => expect(tips.at(-1)).toBe("Execution Failed"));
  await isAt("paused");
  expect(state().troubles).toEqual([]);

  run.resume();
  robot.manner("request_pause_task", { delayMs: 600 });
  run.pause();
  run.stop();
  await isAt("ready");
  await pause(900);
  expect(state().stage).toBe("ready");
});

test("whoever opens the route of a robot that walks it can stop it, and is asked for nothing", async () => {
  await isAt("ready");
  run.start();
  await vi.waitFor(() => expect(robot.state.isNavigating).toBe(true));
  run.end();
  run = createRouteRun(route, museum, onChanged);
  run.follow();
  await isAt("running");
  expect([state().status, state().prompt]).toEqual(["inProgress", undefined]);
});

test("the route is loaded once, however long that takes, and a failure is told once", async () => {
  run.end();
  robot.change({ loadRouteMs: 2_500, loaded_task_name: "" });
  await pause(200);
  told();
  run = createRouteRun(route, museum, onChanged);
  run.follow();
  await isAt("ready");
  await pause(1_200);
  expect(sent("load_task")).toBe(1);

  robot.change({ loaded_task_name: "" });
  robot.answer("request_load_task", { result: "fail" });
  run.end();
  tips.length = 0;
  run = createRouteRun(route, museum, onChanged);
  run.follow();
  await vi.waitFor(() => expect(sent("load_task")).toBe(1));
  await pause(2_200);
  expect([sent("load_task") > 0, tips, state().prompt]).toEqual([true, ["Execution Failed"], "loadTask"]);
});

test("a lost position marks the tour only until it is back", async () => {
  await isAt("ready");
  robot.answer("request_get_localization_status", { result: "fail" });
  await vi.waitFor(() => expect([state().troubles, state().isLost]).toEqual([["position"], true]));
  robot.recover("request_get_localization_status");
  await vi.waitFor(() => expect([state().troubles, state().isLost]).toEqual([[], false]));
  expect(tips).not.toContain("Execution Failed");
});

test("a robot that must find its place first asks for that; a closed prompt stays closed", async () => {
  run.end();
  robot.change({ isLocated: false, loaded_task_name: "" });
  run = createRouteRun(route, museum, onChanged);
  run.follow();
  await vi.waitFor(() => expect(state().prompt).toBe("autoRelocation"));
  run.confirmPrompt();
  await isAt("ready");
  expect([state().prompt, tips]).toEqual([
    undefined,
    ["Relocation activated successfully", "Task loaded successfully"],
  ]);

  run.end();
  robot.change({ isLocated: false, loaded_task_name: "" });
  run = createRouteRun(route, museum, onChanged);
  run.follow();
  await vi.waitFor(() => expect(state().prompt).toBe("autoRelocation"));
  run.closePrompt();
  await pause(1_500);
  expect(state().prompt).toBeUndefined();
});

test("another route on the robot leads away, once", async () => {
  await isAt("ready");
  robot.manner("request_system_status", { delayMs: 1_500 });
  await pause(1_200);
  robot.change({ loaded_task_name: "Ground floor" });
  await vi.waitFor(() => expect(onChanged).toHaveBeenCalled());
  await pause(2_000);
  expect(onChanged).toHaveBeenCalledOnce();
  expect(tips.at(-1)).toBe("Current map and task have changed, please reselect");
});
