import { expect, test } from "vitest";

import { reported } from "@/content/run/simulated";
import { useHand } from "@/robot-controls/hand/useHand";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { outdateRoute } from "../tasks/loadRoute";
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
  route,
  run,
  sent,
  setOff,
  state,
  tips,
  told,
  until,
  usual,
} from "./simulatedTour";

test("a tour is walked to its end, and ends once; a robot that forgets its route gets it again", async () => {
  robot.change({ forgetsRoute: true, tempo: 40 });
  for (let tours = 0; tours < 2; tours++) {
    await isAt("ready");
    run.start();
    await isAt("running");
    expect(hasStop()).toBe(true);
    await until(() => expect(state().isFinished).toBe(true));
    expect([state().stage, state().status, hasStop()]).toEqual(["ready", "waitingStart", false]);
    run.store.setState({ isFinished: false });
    // What the run has left behind ends nothing.
    await until(() => expect(robot.state.loaded_task_name).toBe(""));
    expect(state().isFinished).toBe(false);
    await until(() => expect(robot.state.loaded_task_name).toBe(route));
  }
  expect(tips).not.toContain("Execution Failed");
});

test("Pause and Stop stay while the robot may walk: only a refusal brings Start back", async () => {
  await isAt("ready");
  robot.answer("request_start_task", undefined);
  run.start();
  await isAt("running");
  await pass(5_200);
  expect([state().stage, tips.at(-1), state().troubles]).toEqual(["running", "Execution Failed", ["command"]]);
  robot.answer("request_start_task", { result: "fail" });
  run.start();
  await isAt("ready");
  await until(() => expect(tips.at(-1)).toBe("Execution Failed"));
});

test("a robot that walks before it answers is on its way, and has not failed", async () => {
  await isAt("ready");
  robot.manner("request_start_task", { delayMs: 7_000 });
  tips.length = 0;
  run.start();
  await until(() => expect(state().status).toBe("inProgress"));
  await pass(6_000);
  expect([tips, state().troubles]).toEqual([[], []]);
  await until(() => expect(tips).toContain("Task started successfully"));
});

test("another tablet may let a waiting robot go on", async () => {
  await setOff();
  run.pause();
  await isAt("paused");
  await pass(1_200);
  const { x, y, yaw } = robot.state.pose;
  // Driven round an obstacle, it still waits.
  robot.change({ pose: { x: x + 1, y, yaw } });
  await pass(2_200);
  expect(state().stage).toBe("paused");
  robot.change({ isPaused: false });
  await isAt("running");
});

test.each(["running", "paused"])(
  "a tour that is %s when another tablet ends it needs no stop for ever",
  async (stage) => {
    robot.change({ tempo: 1 });
    await setOff();
    if (stage === "paused") run.pause();
    await pass(7_000);
    expect(state().stage).toBe(stage);
    run.end();
    robot.change({ isNavigating: false, isPaused: false, passed: [0] });
    await pass(170_000);
    expect(hasStop()).toBe(true);
    await pass(20_000);
    expect([hasStop(), state().status]).toEqual([false, "waitingStart"]);
  },
);

test("an answer to Pause counts also after its time; one that a stop has overtaken does not", async () => {
  await setOff();
  robot.manner("request_pause_task", { delayMs: 5_300 });
  run.pause();
  await until(() => expect(tips.at(-1)).toBe("Execution Failed"));
  await isAt("paused");
  expect(state().troubles).toEqual([]);

  run.resume();
  robot.manner("request_pause_task", { delayMs: 600 });
  run.pause();
  run.stop();
  await isAt("ready");
  await pass(900);
  expect(state().stage).toBe("ready");
});

test.each([
  ["the next tour", () => {}],
  ["that of a later visit", () => (run.end(), open())],
])("an old answer to Stop takes no stop from %s", async (_, comeBack) => {
  robot.change({ tempo: 1 });
  await setOff();
  robot.manner("request_canncel_navi", { delayMs: 4_000 });
  run.stop();
  await until(() => expect(robot.state.isNavigating).toBe(false));
  robot.recover("request_canncel_navi");
  robot.manner("request_start_task", { delayMs: 6_000 });
  comeBack();
  await pass(1_000);
  run.start();
  await isWalking();
  await pass(4_000);
  expect([state().stage, hasStop()]).toEqual(["running", true]);
});

test("whoever opens the route of a robot that walks it can stop it, and is asked for nothing", async () => {
  await setOff();
  run.end();
  open();
  await isAt("running");
  expect([state().status, state().prompt]).toEqual(["inProgress", undefined]);
});

test("after a lost link, a tour under way can be paused and stopped; one that the robot knows nothing of any more is over", async () => {
  await setOff();
  run.pause();
  await isAt("paused");
  await loseLink();
  await pass(3_000);
  expect(state()).toMatchObject({ stage: "paused", status: "paused" });
  // Somebody else lets it go on.
  robot.change({ isPaused: false });
  await isAt("running");
  expect(state().status).toBe("inProgress");
  run.pause();
  await isAt("paused");

  robot.change({ isNavigating: false, isPaused: false, loaded_task_name: "" });
  await loseLink();
  await isAt("ready");
  await until(() => expect([robot.state.loaded_task_name, hasStop()]).toEqual([route, false]));
});

test("a tour that another tablet sends off can be stopped here; what the robot says right after a stop is none", async () => {
  await isAt("ready");
  await pass(1_200);
  robot.change({ isNavigating: true });
  await isAt("running");
  robot.answer("request_canncel_navi", { result: "success" });
  run.stop();
  await isAt("ready");
  await pass(1_500);
  expect(state().stage).toBe("ready");
  robot.change({ isNavigating: false });
  await pass(1_500);
  robot.change({ isNavigating: true });
  await isAt("running");
});

test("a tour that was left keeps its stop on the other screens until the robot has arrived", async () => {
  robot.change({ tempo: 1 });
  await isAt("ready");
  run.start();
  await until(() => expect(state().status).toBe("inProgress"));
  run.end();
  await pass(6_000);
  expect(hasStop()).toBe(true);
  robot.change({ isNavigating: false });
  await pass(6_000);
  // It may only stand at a guide point.
  expect(hasStop()).toBe(true);
  robot.change({ passed: [0, 1, 2] });
  await pass(6_000);
  expect([hasStop(), useHand.getState().hold]).toEqual([false, undefined]);
});

test("the stop of a tour that was left stays for its robot, and for no other one", async () => {
  await setOff();
  run.end();
  for (const [accid, stops] of [[usual.accid, 1] as const, ["HU_Q73_01_777", 0] as const, [usual.accid, 0] as const]) {
    link.disconnect();
    robot.change({ accid });
    link.connect(useRobotStore.getState().wsUrl);
    await reported();
    await until(() => expect(hasStop()).toBe(stops > 0));
  }
});

test("the route is loaded once, however long that takes, and a failure is told once", async () => {
  run.end();
  robot.change({ loadRouteMs: 2_500, loaded_task_name: "" });
  await pass(200);
  told();
  open();
  await isAt("ready");
  await pass(1_200);
  expect(sent("load_task")).toBe(1);

  // The robot would walk it as it was before it was edited.
  outdateRoute(route);
  for (const loads of [1, 0]) {
    run.end();
    open();
    await isAt("ready");
    expect(sent("load_task")).toBe(loads);
  }

  robot.change({ loaded_task_name: "" });
  robot.answer("request_load_task", { result: "fail" });
  run.end();
  tips.length = 0;
  open();
  await until(() => expect(sent("load_task")).toBe(1));
  await pass(2_200);
  expect([sent("load_task") > 0, tips, state().prompt]).toEqual([true, ["Execution Failed"], "loadTask"]);
});

test("a route that another tablet edits while the screen is open is loaded again", async () => {
  const task = robot.maps.get(museum)!.tasks.find(({ description }) => description.task_name === route)!;
  const { goals } = task;
  await isAt("ready");
  told();
  task.goals = goals.slice(1);
  await until(() => expect([sent("load_task"), state().goals.length]).toEqual([1, 2]));
  await isAt("ready");
  task.goals = goals;
});

test("a route that is edited while it is walked stays as it was to its end; the next tour is the new one", async () => {
  const task = robot.maps.get(museum)!.tasks.find(({ description }) => description.task_name === route)!;
  const { goals } = task;
  robot.change({ tempo: 40 });
  await setOff();
  run.end();
  task.goals = goals.slice(1);
  outdateRoute(route);
  run.follow(onChanged);
  await until(() => expect(state().isFinished).toBe(true));
  expect(state().goals).toHaveLength(3);
  told();
  run.store.setState({ isFinished: false });
  await until(() => expect([state().stage, state().goals.length]).toEqual(["ready", 2]));
  task.goals = goals;
  expect(sent("load_task")).toBe(1);
});

test("a lost position marks the tour only until it is back", async () => {
  await isAt("ready");
  robot.answer("request_get_localization_status", { result: "fail" });
  await until(() => expect([state().troubles, state().position]).toEqual([["position"], null]));
  robot.recover("request_get_localization_status");
  await until(() => expect([state().troubles, state().position]).toEqual([[], expect.any(Object)]));
  expect(tips).not.toContain("Execution Failed");
});

test("a robot that switches its guidance on without a word has not failed", async () => {
  robot.answer("request_set_interact_guidance_mode", undefined);
  robot.change({ interact_guidance_mode: false });
  await until(() => expect(sent("set_interact_guidance_mode")).toBeGreaterThan(0));
  robot.change({ interact_guidance_mode: true });
  await pass(7_000);
  expect(state().troubles).toEqual([]);
  expect(tips).not.toContain("Failed to set interactive guidance mode");
});

test("a robot that must find its place first asks for that; a closed prompt stays closed", async () => {
  run.end();
  robot.change({ isLocated: false, loaded_task_name: "" });
  open();
  await until(() => expect(state().prompt).toBe("autoRelocation"));
  run.confirmPrompt();
  await isAt("ready");
  expect([state().prompt, tips]).toEqual([
    undefined,
    ["Relocation activated successfully", "Task loaded successfully"],
  ]);

  run.end();
  robot.change({ isLocated: false, loaded_task_name: "" });
  open();
  await until(() => expect(state().prompt).toBe("autoRelocation"));
  // It may need a while for that.
  robot.answer("request_set_auto_relocation", undefined);
  tips.length = 0;
  run.confirmPrompt();
  await pass(7_000);
  expect([tips, state().prompt]).toEqual([[], "autoRelocation"]);
  run.closePrompt();
  await pass(1_500);
  expect(state().prompt).toBeUndefined();
});

test.each([
  ["has lost its place on a tour", {}],
  ["was switched off between two tours", { loaded_map_name: "", loaded_task_name: "" }],
])("a robot that %s is led back to its place once it refuses the next one", async (_, fields) => {
  await isAt("ready");
  robot.change({ isLocated: false, ...fields });
  run.start();
  await until(() => expect(state().prompt).toBe("autoRelocation"));
  run.confirmPrompt();
  await setOff();
});

test("whoever confirms the arrival on a map that was deleted is told to choose again", async () => {
  run.end();
  const map = robot.maps.get(museum)!;
  robot.maps.delete(museum);
  robot.change({ isLocated: false, loaded_map_name: "", loaded_task_name: "" });
  open();
  await until(() => expect(state().prompt).toBe("autoRelocation"));
  tips.length = 0;
  run.confirmPrompt();
  await until(() => expect(tips).toEqual(["Current map and task have changed, please reselect"]));
  robot.maps.set(museum, map);
});

test("another route on the robot leads away, once", async () => {
  await isAt("ready");
  robot.manner("request_system_status", { delayMs: 1_500 });
  await pass(1_200);
  robot.change({ loaded_task_name: "Ground floor" });
  await until(() => expect(onChanged).toHaveBeenCalled());
  await pass(2_000);
  expect(onChanged).toHaveBeenCalledOnce();
  expect(tips.at(-1)).toBe("Current map and task have changed, please reselect");
});

test("a robot that walks on after its answer to Stop can be stopped again", async () => {
  robot.change({ tempo: 1 });
  await setOff();
  await pass(1_500);
  robot.answer("request_canncel_navi", () => {
    setImmediate(() => robot.change({ isNavigating: true }));
    return { result: "success" };
  });
  run.stop();
  await isAt("ready");
  await pass(5_000);
  expect([state().stage, hasStop()]).toEqual(["running", true]);
  robot.recover("request_canncel_navi");
});

test("a tour is not over while the robot is still on its way", async () => {
  robot.change({ tempo: 40 });
  await isAt("ready");
  let isHome = false;
  robot.answer("request_system_status", () =>
    account(robot.state.isNavigating || (robot.state.passed.length === 3 && !isHome)),
  );
  run.start();
  await isWalking();
  await until(() => expect(robot.state.passed).toHaveLength(3), 30_000);
  await pass(3_000);
  expect([state().stage, state().isFinished, hasStop()]).toEqual(["running", false, true]);
  isHome = true;
  await until(() => expect(state().isFinished).toBe(true));
  expect([state().stage, hasStop()]).toEqual(["ready", false]);
  robot.recover("request_system_status");
});
