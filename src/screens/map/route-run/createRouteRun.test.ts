import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";

import { endings, reported, type Simulated, startSimulated } from "@/content/run/simulated";
import { createFlow } from "@/core/flow";
import { useLowerEdge } from "@/core/overlays/lowerEdgeStore";
import { leaveRobot, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { useHand } from "@/robot-controls/hand/useHand";
import { useRobotStore } from "@/robot-link";
import { everyCommand, link } from "@/robot-link/link";

import { outdateRoute } from "../tasks/loadRoute";
import { openRouteRun } from "./createRouteRun";
import { watchRoute } from "./watchRoute";
import { useMoving } from "@/robot-link/linkEnd";

const museum = "City Museum, floor 1";
const route = "Short visit";

const TICK_MS = 20;
/** Time runs as fast as app and robot can talk. */
async function pass(ms: number) {
  for (let left = ms; left > 0; left -= TICK_MS) {
    await vi.advanceTimersByTimeAsync(TICK_MS);
    await new Promise((resolve) => setImmediate(resolve));
  }
}
async function until(check: () => void, ms = 10_000): Promise<void> {
  try {
    check();
  } catch (error) {
    if (ms <= 0) throw error;
    await pass(TICK_MS);
    return until(check, ms - TICK_MS);
  }
}
vi.useFakeTimers({
  shouldAdvanceTime: true,
  toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"],
});
const { robot, told, stop }: Simulated = await startSimulated();
const usual = structuredClone(robot.state);
const tips: string[] = [];
useLowerEdge.subscribe(({ tips: now }, before) => {
  for (const tip of now) if (!before.tips.includes(tip)) tips.push(tip.title);
});
const onChanged = vi.fn();
let run: ReturnType<typeof openRouteRun>;
const hasStop = () => useMoving.getState().isMoved;
const state = () => run.store.getState();
const isAt = (stage: string) => until(() => expect(state().stage).toBe(stage));
const sent = (title: string) => told().filter((command) => command.startsWith(title)).length;
const isWalking = () => until(() => expect(robot.state.isNavigating).toBe(true));
function open() {
  run = openRouteRun(route, museum);
  run.follow(onChanged);
}
/** As its screen does. */
async function loseLink() {
  run.end();
  await endings.drop(robot);
  run.follow(onChanged);
}
const faults = [
  "system_status",
  "load_task",
  "start_task",
  "pause_task",
  "continue_task",
  "canncel_navi",
  "get_localization_status",
  "set_auto_relocation",
  "set_interact_guidance_mode",
];

beforeEach(() => {
  for (const fault of faults) robot.recover(`request_${fault}`);
  robot.change({ ...usual, interact_guidance_mode: true, loadRouteMs: 100 });
  told();
  tips.length = 0;
  onChanged.mockClear();
  open();
});
afterEach(async () => {
  run.end();
  robot.recover("request_canncel_navi");
  tips.length = 0;
  run.stop();
  await until(() => expect([tips, hasStop()]).toEqual([["Task stopped successfully"], false]));
});
afterAll(() => stop());

test("a tour is walked to its end, and ends once; a robot that forgets its route gets it again", async () => {
  robot.change({ forgetsRoute: true, tempo: 40 });
  for (let tours = 0; tours < 2; tours++) {
    await isAt("ready");
    run.start();
    await isAt("running");
    expect(hasStop()).toBe(true);
    await until(() => expect(state().isFinished).toBe(true));
    expect([state().stage, hasStop()]).toEqual(["ready", false]);
    run.store.setState({ isFinished: false });
    // What the run has left behind ends nothing.
    await until(() => expect(robot.state.loaded_task_name).toBe(""));
    expect(state().isFinished).toBe(false);
    await until(() => expect(robot.state.loaded_task_name).toBe(route));
  }
  expect(tips).not.toContain("Execution Failed");
});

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
  await isAt("ready");
  run.start();
  await isWalking();
  await endings.stop();
  await isAt("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test.each<[string, () => unknown]>([
  ["a job that takes the robot", () => createFlow().run(async (step) => void (await step(takeRobot(step))))],
  ["a thumb on a pad", () => takeAtOnce().end("over")],
  ["a stop by the gamepad", () => robot.change({ robot_status: "Damped" })],
])("%s ends the route", async (_, take) => {
  await isAt("ready");
  run.start();
  await isWalking();
  run.end();
  take();
  await until(() => expect([robot.state.isNavigating, hasStop()]).toEqual([false, false]));
  expect(state().stage).toBe("ready");
});

test("a robot that waits may be driven round an obstacle; any other job ends its route", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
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
  createFlow().run(async (step) => void (await step(takeRobot(step))));
  await isAt("ready");
  expect(robot.state.isNavigating).toBe(false);
});

test("a tour that ends while its robot is driven leaves no stop behind", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
  run.stop();
  await isAt("ready");
  robot.change({ isNavigating: true });
  take();
  await until(() => expect(robot.state.isNavigating).toBe(false));
  useHand.getState().hold?.end("over");
});

test("a tour that begins only after its stop is ended again; one that is never answered leaves no stop behind", async () => {
  await isAt("ready");
  robot.manner("request_start_task", { tarriesMs: 3_000 });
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
  run = openRouteRun("Ground floor", museum);
  run.follow(onChanged);
  await isAt("ready");
  run.start();
  await isWalking();
  await pass(5_000);
  expect([state().stage, robot.state.isNavigating]).toEqual(["running", true]);
});

test("a robot that is told to wait before it has set off, or gone on, waits", async () => {
  robot.change({ tempo: 1 });
  await isAt("ready");
  robot.manner("request_start_task", { tarriesMs: 3_000 });
  robot.answer("request_pause_task", { result: "success" });
  run.start();
  await isAt("running");
  run.pause();
  await isAt("paused");
  await pass(3_500);
  expect([state().stage, robot.state.isNavigating, robot.state.isPaused]).toEqual(["paused", true, true]);

  robot.manner("request_continue_task", { tarriesMs: 3_000 });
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
  await isAt("ready");
  run.start();
  await isWalking();
  await pass(1_200);
  robot.answer("request_canncel_navi", undefined);
  run.stop();
  robot.change({ isNavigating: false });
  await isAt("ready");
  await pass(5_200);
  expect([tips.at(-1), state().troubles]).toEqual(["Control mode set to automatic successfully", []]);
});

test("a tour that another tablet has begun while the link was lost goes on, though the last one was stopped", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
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

/** The robot's own account of its way. Its code says something only to those who choose a route. */
const account = (isWalking: boolean) => {
  const { loaded_map_name, loaded_task_name, passed } = robot.state;
  const process_status = isWalking ? 4 : 3;
  const told = { loaded_map_name, loaded_task_name, passed, process_status, interact_guidance_mode: true };
  return { result: "success", code: 70001, ...told };
};

test.each<[string, () => unknown]>([
  ["refuses", () => robot.answer("request_canncel_navi", { result: "fail" })],
  ["only promises", () => robot.answer("request_system_status", () => account(true))],
])("whoever takes a robot that %s to end its route waits until it stands", async (_, goOn) => {
  robot.change({ tempo: 1 });
  await isAt("ready");
  run.start();
  await isWalking();
  run.end();
  goOn();
  const begun = vi.fn();
  createFlow().run(async (step) => (await step(takeRobot(step)), begun()));
  await pass(15_000);
  expect([begun.mock.calls, hasStop()]).toEqual([[], true]);
  for (const title of ["canncel_navi", "system_status"]) robot.recover(`request_${title}`);
  await until(() => expect([robot.state.isNavigating, begun.mock.calls.length]).toEqual([false, 1]));
});

test("whoever waits for the robot does not wait for a tour that another tablet begins meanwhile", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
  told();
  await until(() => expect(sent("system_status")).toBe(1));
  await pass(500);
  const begun = vi.fn();
  createFlow().run(async (step) => (await step(takeRobot(step)), begun()));
  await until(() => expect(state().echoes).toBe(0));
  robot.change({ isNavigating: true });
  await until(() => expect(begun).toHaveBeenCalled());
  expect(robot.state.isNavigating).toBe(false);
});

test("a robot that says nothing of its way keeps nobody waiting for long", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
  run.end();
  robot.answer("request_system_status", undefined);
  const begun = vi.fn();
  createFlow().run(async (step) => (await step(takeRobot(step)), begun()));
  await until(() => expect(begun).toHaveBeenCalled());
  robot.recover("request_system_status");
});

test("a stop ends also a route of which the app knows nothing, or the robot would walk on once it stands", async () => {
  run.end();
  robot.change({ isNavigating: true });
  await endings.stop();
  await until(() => expect(robot.state.isNavigating).toBe(false));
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
  await isAt("ready");
  run.start();
  await isWalking();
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
    await isAt("ready");
    run.start();
    await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
  run.end();
  open();
  await isAt("running");
  expect([state().status, state().prompt]).toEqual(["inProgress", undefined]);
});

test("after a lost link, a tour under way can be paused and stopped; one that the robot knows nothing of any more is over", async () => {
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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

test("a route that is edited while it is walked stays as it was to its end; the next tour is the new one", async () => {
  const task = robot.maps.get(museum)!.tasks.find(({ description }) => description.task_name === route)!;
  const { goals } = task;
  robot.change({ tempo: 40 });
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
  await isAt("ready");
  run.start();
  await isWalking();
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
