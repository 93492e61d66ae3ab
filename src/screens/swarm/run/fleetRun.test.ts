import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { keepOnly, leaveFleet } from "../fleet/scan";
import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import { openAir } from "../../../../simulator/air";
import { connectFleet, ipOf, type SimulatedFleet, startSimulatedFleet } from "../simulatedFleet";
import type { SwarmTask } from "../tasks/useSwarmTaskStore";
import { interruptSwarmAction, startFleetRun, useFleetRun } from "./fleetRun";
import { mayMove, useStartedRobots } from "./startedRobots";

let fleet: SimulatedFleet;
let ips: string[];
const titles = ["request_dance", "request_interrupt_action_joystick", "request_get_action_library_status"];
beforeAll(async () => {
  fleet = await startSimulatedFleet(3);
  // All of one line, so that they know the same dances.
  fleet.robots.forEach((robot, i) => robot.change({ accid: `HU_Q73_01_00${i}` }));
});
afterAll(() => fleet.stop());
beforeEach(async () => {
  for (const robot of fleet.robots) {
    robot.change({ robot_status: "Menu", tempo: 20, endAfterExit: "atOnce" });
    robot.received.length = 0;
  }
  ips = await connectFleet(3);
});
afterEach(async () => {
  vi.useRealTimers();
  fleet.phone.ssid = "Home";
  for (const robot of fleet.robots) {
    for (const title of titles) robot.recover(title);
  }
  await interruptSwarmAction().catch(() => {});
  useFleetRun.setState({ phase: "none" });
});

const task = (fields: Partial<SwarmTask> = {}) => ({ workMapping: "disco_fever", ...fields }) as SwarmTask;
const phase = () => useFleetRun.getState().phase;
const becomes = (wanted: string) => vi.waitFor(() => expect(phase()).toBe(wanted), { timeout: 15_000, interval: 10 });
const dancing = () => fleet.robots.flatMap(({ state }, i) => (state.controller_sequence_state === "running" ? i : []));
const dance = (count = 3) => vi.waitFor(() => expect(dancing()).toHaveLength(count), { interval: 5 });
const interrupt = () =>
  interruptSwarmAction().then(
    () => true,
    () => false,
  );
const { setTimeout: setRealTimeout } = globalThis;
/** Lets time run, twenty times as fast as in life, until it has come to that: the robots' sockets are real. */
async function pass(isReached: () => boolean) {
  while (!isReached()) {
    await vi.advanceTimersByTimeAsync(20);
    await new Promise((resolve) => setRealTimeout(resolve, 1));
  }
}
const isAstray = () => phase() !== "running" && useStartedRobots.getState().robots.some(mayMove);
/** Which robots perform, as far as the app has seen. */
const seenDancing = (...wanted: number[]) =>
  vi.waitFor(() => {
    const seen = useStartedRobots.getState().robots.flatMap(({ doing }, i) => (doing === "performing" ? i : []));
    expect(seen).toEqual(wanted);
  });
/** So slowly that only an interrupt ends it. */
const slowly = () => fleet.robots.forEach((robot) => robot.change({ tempo: 1 }));

test("a run goes to the given robots alone, and is completed once all have done their part", async () => {
  startFleetRun(task(), ips.slice(1));
  await dance(2);
  expect(phase()).toBe("running");
  await becomes("completed");
  expect(fleet.told("request_dance")).toEqual([1, 2]);
});

test("a run without robots has failed", async () => {
  startFleetRun(task(), []);
  await becomes("failed");
});

test("without what the robots need to know, nothing is sent", () => {
  startFleetRun(undefined, ips);
  expect(phase()).toBe("failed");
  for (const known of [{ workActionNames: [] }, { workActionNames: ["bow"], syncedDevices: ["A"] }]) {
    startFleetRun(task({ workSource: "choreography", devices: ["A", "B"], ...known }), ips);
    expect(phase()).toBe("notSynced");
    useFleetRun.setState({ phase: "none" });
  }
  expect(fleet.told("request_dance")).toEqual([]);
});

test("a robot that refuses fails the run, but only once the others have ended", async () => {
  fleet.robots[0]!.answer("request_dance", { result: "fail_invalid_mode" });
  startFleetRun(task(), ips);
  await dance(2);
  expect(phase()).toBe("running");
  await becomes("failed");
  expect(dancing()).toEqual([]);
});

test("a robot whose connection drops counts as failed, and does not dance on by itself", async () => {
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.drop();
  await becomes("failed");
  expect(dancing()).toEqual([]);
});

test("a robot that has come back and refuses to end keeps the slide", async () => {
  fleet.robots[0]!.answer("request_interrupt_action_joystick", { result: "fail" });
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.drop();
  await vi.waitFor(() => expect(dancing()).toEqual([0]));
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(phase()).toBe("running");
  fleet.robots[0]!.recover("request_interrupt_action_joystick");
  expect(await interrupt()).toBe(true);
  expect(dancing()).toEqual([]);
});

test("one that comes back dancing once the failure was told brings the slide back", async () => {
  fleet.robots[0]!.answer("request_interrupt_action_joystick", { result: "fail" });
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  await dance(1);
  await seenDancing(0);
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  fleet.robots[0]!.leave();
  await pass(() => phase() === "failed");
  fleet.robots[0]!.comeBack();
  await pass(isAstray);
  fleet.robots[0]!.recover("request_interrupt_action_joystick");
  await pass(() => !isAstray());
  expect(dancing()).toEqual([]);
  expect(phase()).toBe("failed");
});

test("the next run's slide also ends one that comes back dancing from the run before", async () => {
  fleet.robots[0]!.answer("request_interrupt_action_joystick", { result: "fail" });
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  await dance(1);
  await seenDancing(0);
  fleet.robots[0]!.leave();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");
  vi.useRealTimers();

  fleet.robots[0]!.comeBack();
  slowly();
  keepOnly(ips.slice(1));
  startFleetRun(task(), ips.slice(1));
  await dance();
  fleet.robots[0]!.recover("request_interrupt_action_joystick");
  expect(await interrupt()).toBe(true);
  await dance(0);
});

test("a robot that had not begun keeps the slide, and is interrupted again as soon as it does", async () => {
  fleet.robots[0]!.answer("request_dance", { result: "success" }, { delayMs: 1_500 });
  slowly();
  startFleetRun(task(), ips);
  await dance(2);
  await seenDancing(1, 2);
  expect(await interrupt()).toBe(true);
  expect([phase(), isAstray()]).toEqual(["over", true]);
  const told = () => fleet.told("request_interrupt_action_joystick").filter((place) => place === 0);
  await vi.waitFor(() => expect(told().length).toBeGreaterThan(1));
  await dance(0);
  await vi.waitFor(() => expect(isAstray()).toBe(false));
});

test("a moment without Wi-Fi takes the slide away from nobody who still dances", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.phone.ssid = "";
  fleet.robots.forEach((robot) => robot.drop());
  await new Promise((resolve) => setTimeout(resolve, 1_000));
  expect(phase()).toBe("running");
  fleet.phone.ssid = "Home";
  await becomes("failed");
  expect(dancing()).toEqual([]);
});

test("an interrupt stops all, also a robot that is silent on its old connection", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.losePower();
  setTimeout(() => fleet.robots[0]!.comeBack(), 1_500);
  expect(await interrupt()).toBe(true);
  expect(phase()).toBe("over");
  expect(dancing()).toEqual([]);
});

test("a robot that refuses to be interrupted keeps the slide; the next one works", async () => {
  slowly();
  fleet.robots[1]!.answer("request_interrupt_action_joystick", { result: "fail" });
  startFleetRun(task(), ips);
  await dance();
  expect(await interrupt()).toBe(false);
  expect(phase()).toBe("running");
  expect(dancing()).toEqual([1]);
  fleet.robots[1]!.recover("request_interrupt_action_joystick");
  expect(await interrupt()).toBe(true);
  expect(dancing()).toEqual([]);
});

test("a robot that was away at the slide is stopped when it is back, even if the fleet was left by then", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.leave();
  void interrupt();
  leaveFleet();
  await dance(1);
  fleet.robots[0]!.comeBack();
  await vi.waitFor(() => expect(dancing()).toEqual([]));
});

test("the end of a run waits for an interrupt that is under way", async () => {
  fleet.robots[0]!.manner("request_interrupt_action_joystick", { delayMs: 800 });
  slowly();
  startFleetRun(task(), ips);
  await dance();
  const interrupting = interrupt();
  await dance(0);
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(phase()).toBe("running");
  expect(await interrupting).toBe(true);
  expect(phase()).toBe("over");
});

test("what a robot says late of an interrupted run does not end the next one", async () => {
  let restartedAt = Infinity;
  for (const robot of fleet.robots) {
    robot.change({ endAfterExit: "late", lateMs: 700, tempo: 1 });
    robot.manner("request_dance", { guid: "" });
    // It takes a moment until it says that it performs.
    const isTold = () => dancing().length > 0 && performance.now() > restartedAt + 900;
    const status = () => ({ result: "success", action_library_state: isTold() ? " Running" : "idle" });
    robot.answer("request_get_action_library_status", status, { guid: "another" });
  }
  startFleetRun(task(), ips);
  await dance();
  expect(await interrupt()).toBe(true);
  fleet.robots.forEach((robot) => robot.change({ tempo: 8 }));
  restartedAt = performance.now();
  startFleetRun(task(), ips);
  await dance();
  await new Promise((resolve) => setTimeout(resolve, 1_400));
  expect(phase()).toBe("running");
  await becomes("completed");
});

test("one that tells of an end, is lost before it was seen dancing, and comes back at rest has not done its part", async () => {
  const [lost] = fleet.robots;
  lost!.answer("request_dance", () => {
    setTimeout(lost!.leave, 900);
    setTimeout(lost!.comeBack, 1_500);
    return { result: "" };
  });
  startFleetRun(task(), ips);
  await becomes("failed");
});

test("a robot that loses its power in the middle of a run does not keep the run going", async () => {
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.losePower();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");
  vi.useRealTimers();
  fleet.robots[0]!.comeBack();
}, 60_000);

test("one that somebody makes limp in mid-dance fails the run, and is told nothing more", async () => {
  fleet.robots[0]!.change({ tempo: 1, endAfterExit: "never" });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.received.length = 0;
  fleet.robots[0]!.change({ robot_status: "Damped" });
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");
  expect(fleet.told("request_interrupt_action_joystick")).not.toContain(0);
});

test("a slide stops the others, and does not have one stand up that somebody has made limp", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(getClient(ips[0]!)?.told.status).toBe("Damped"));
  expect(await interrupt()).toBe(true);
  expect(new Set(fleet.told("request_interrupt_action_joystick"))).toEqual(new Set([1, 2]));
});

test("one without power is not waited for anew at each slide", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  await seenDancing(0, 1, 2);
  fleet.robots[0]!.losePower();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  const lostAt = performance.now();
  for (let slides = 0; slides < 2; slides++) {
    let isOver = false;
    void interrupt().then(() => (isOver = true));
    await pass(() => isOver);
  }
  await pass(() => phase() === "failed");
  expect(performance.now() - lostAt).toBeLessThan(23_000);
  vi.useRealTimers();
  fleet.robots[0]!.comeBack();
}, 60_000);

test("a finger on the knob keeps the slide until it is lifted, whatever ends meanwhile", async () => {
  startFleetRun(task(), ips);
  await dance();
  useFleetRun.setState({ isHeld: true });
  await dance(0);
  await vi.waitFor(() => expect(useStartedRobots.getState().robots.some(mayMove)).toBe(false));
  expect(phase()).toBe("running");
  useFleetRun.setState({ isHeld: false });
  await becomes("completed");
});

test("one that confirms the interrupt and dances on keeps the slide", async () => {
  fleet.robots[0]!.answer("request_interrupt_action_joystick", { result: "" });
  slowly();
  startFleetRun(task(), ips);
  await dance();
  expect(await interrupt()).toBe(false);
  expect([phase(), dancing()]).toEqual(["running", [0]]);
  fleet.robots[0]!.recover("request_interrupt_action_joystick");
  expect(await interrupt()).toBe(true);
  expect([phase(), dancing()]).toEqual(["over", []]);
});

test("one that has ended without a word may be led by somebody else from then on", async () => {
  const [first] = fleet.robots;
  first!.manner("request_dance", { title: "nothing" });
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  const startedAt = performance.now();
  startFleetRun(task(), ips);
  await pass(() => performance.now() > startedAt + 13_000);
  first!.change({ controller_sequence_state: "running" });
  await pass(() => performance.now() > startedAt + 18_000);
  expect([phase(), isAstray(), dancing()]).toEqual(["failed", true, [0]]);
});

test("a robot that was found at two addresses gets its order once", async () => {
  const ip = ipOf(9);
  const end = await openAir(ip, 5000, () => fleet.robots[0]!.port);
  const found = await connectFleet(4);
  expect(found).toContain(ip);
  expect(connectedClients()).toHaveLength(3);
  startFleetRun(task(), found);
  await dance();
  await becomes("completed");
  expect(fleet.told("request_dance")).toEqual([0, 1, 2]);
  end();
});

test("one that comes back at another address is found by the next search, and stopped with the same slide", async () => {
  const [moved] = fleet.robots;
  slowly();
  moved!.change({ tempo: 0.1 });
  startFleetRun(task(), ips);
  await dance();
  moved!.change({ ssid: "Elsewhere" });
  moved!.drop();
  const end = await openAir(ipOf(9), 5000, () => moved!.port);
  void interrupt();
  await dance(1);
  await connectFleet(3);
  await becomes("over");
  expect(dancing()).toEqual([]);
  moved!.change({ ssid: "Home" });
  end();
});

test("the slide also stops a robot that had finished, and now dances for another tablet", async () => {
  slowly();
  fleet.robots[0]!.change({ tempo: 20 });
  startFleetRun(task(), ips);
  await vi.waitFor(() => expect(useStartedRobots.getState().robots[0]!.doing).toBe("done"), { timeout: 15_000 });
  fleet.robots[0]!.change({ controller_sequence_state: "running" });
  expect(await interrupt()).toBe(true);
  await vi.waitFor(() => expect(dancing()).toEqual([]), 3_000);
});
