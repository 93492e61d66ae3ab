import { renderHook } from "@testing-library/react";
import { afterAll, afterEach, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { disconnectAllExcept, leaveFleet } from "../fleet/scan";
import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import { startWifiProxy } from "../../../../simulator/wifiProxy";
import { connectFleet, ipOf, type SimulatedFleet, startSimulatedFleet } from "../simulatedFleet";
import type { SwarmTask } from "../tasks/useSwarmTaskStore";
import { interruptSwarmAction, startFleetRun } from "./fleetRun";
import { isMoving, useStartedRobots } from "./startedRobots";
import { useFailedRobots, useFleetRun } from "./useFleetRun";

let fleet: SimulatedFleet;
let ips: string[];
const titles = ["request_dance", "request_interrupt_action_joystick", "request_get_action_library_status"];
beforeAll(async () => {
  fleet = await startSimulatedFleet(3);
  // Robots of the same product line know the same dances.
  fleet.robots.forEach((robot, i) => robot.change({ accid: `HU_Q73_01_00${i}` }));
});
afterAll(() => fleet.stop());
beforeEach(async () => {
  for (const robot of fleet.robots) {
    robot.change({ robot_status: "Menu", tempo: 20, endAfterExit: "atOnce", welcomeMs: 0 });
  }
  ips = await connectFleet(3);
  for (const robot of fleet.robots) robot.received.length = 0;
});
afterEach(async () => {
  vi.useRealTimers();
  fleet.phone.ssid = "Home";
  for (const robot of fleet.robots) {
    for (const title of titles) robot.recover(title);
    robot.change({ ssid: "Home" });
    robot.comeBack();
  }
  await interruptSwarmAction().catch(() => {});
  useFleetRun.setState({ phase: "none" });
});

const task = (fields: Partial<SwarmTask> = {}) => ({ workMapping: "disco_fever", ...fields }) as SwarmTask;
const phase = () => useFleetRun.getState().phase;
const becomes = (wanted: string) => vi.waitFor(() => expect(phase()).toBe(wanted), { timeout: 15_000, interval: 10 });
const dancing = () => fleet.robots.flatMap(({ state }, i) => (state.controller_sequence_state === "running" ? i : []));
const dance = (count = 3) => vi.waitFor(() => expect(dancing()).toHaveLength(count), { interval: 5 });
const exit = () =>
  interruptSwarmAction().then(
    () => true,
    () => false,
  );
const { setTimeout: setRealTimeout } = globalThis;
/** Makes time run about twenty times as fast until the condition is met. The sockets need some real time. */
async function pass(isReached: () => boolean) {
  while (!isReached()) {
    await vi.advanceTimersByTimeAsync(20);
    await new Promise((resolve) => setRealTimeout(resolve, 1));
  }
}
const isAstray = () => phase() !== "running" && useStartedRobots.getState().robots.some(isMoving);
/** Waits until the app has asked all robots again, so that it knows which of them perform. */
async function asked() {
  for (const robot of fleet.robots) robot.received.length = 0;
  await vi.waitFor(() => expect(new Set(fleet.told("request_get_action_library_status")).size).toBe(3), 5_000);
  await new Promise((resolve) => setTimeout(resolve, 50));
}
/** Makes the dance so slow that only an exit ends it. */
const slowly = () => fleet.robots.forEach((robot) => robot.change({ tempo: 1 }));

test("only the selected robots get the command, and the run is completed when all of them have finished", async () => {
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

test("a run that lacks its work or its files sends nothing", () => {
  startFleetRun(undefined, ips);
  expect(phase()).toBe("failed");
  for (const known of [{ workActionNames: [] }, { workActionNames: ["bow"], syncedDevices: ["A"] }]) {
    startFleetRun(task({ workSource: "choreography", devices: ["A", "B"], ...known }), ips);
    expect(phase()).toBe("notSynced");
    useFleetRun.setState({ phase: "none" });
  }
  expect(fleet.told("request_dance")).toEqual([]);
});

test("if a robot refuses, it is named at once, and the run fails after the others have ended", async () => {
  const failed = renderHook(useFailedRobots).result;
  fleet.robots.forEach((robot) => robot.change({ tempo: 5 }));
  fleet.robots[0]!.answer("request_dance", { result: "fail_invalid_mode" });
  startFleetRun(task(), ips);
  await vi.waitFor(() => expect(failed.current).toEqual(["HU_Q73_01_000"]));
  expect([phase(), dancing()]).toEqual(["running", [1, 2]]);
  await becomes("failed");
  expect([failed.current, dancing()]).toEqual([["HU_Q73_01_000"], []]);
});

test("after an exit, only a robot that is out of reach has failed", async () => {
  const failed = renderHook(useFailedRobots).result;
  slowly();
  startFleetRun(task(), ips);
  await dance();
  await asked();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  fleet.robots[0]!.leave();
  void exit();
  await pass(() => phase() === "failed");
  expect(failed.current).toEqual(["HU_Q73_01_000"]);
  fleet.robots[0]!.comeBack();
  await pass(() => dancing().length === 0);
});

test("a robot whose connection drops performs to the end", async () => {
  fleet.robots[0]!.change({ tempo: 4 });
  startFleetRun(task(), ips);
  await dance();
  await asked();
  fleet.robots[0]!.drop();
  await becomes("completed");
  expect(fleet.told("request_interrupt_action_joystick")).toEqual([]);
});

test("the slider is back when a lost robot is found performing after the run has failed", async () => {
  fleet.robots[0]!.change({ tempo: 0.1 });
  startFleetRun(task(), ips);
  await dance(1);
  await asked();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  fleet.robots[0]!.leave();
  await pass(() => phase() === "failed");
  fleet.robots[0]!.comeBack();
  await pass(isAstray);
  void exit();
  await pass(() => !isAstray());
  expect(dancing()).toEqual([]);
  expect(phase()).toBe("failed");
});

test("the slider of the next run also ends the dance of a robot that still performs from the previous run", async () => {
  fleet.robots[0]!.change({ tempo: 0.1 });
  startFleetRun(task(), ips);
  await dance(1);
  await asked();
  fleet.robots[0]!.leave();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");

  fleet.robots[0]!.comeBack();
  slowly();
  disconnectAllExcept(ips.slice(1));
  startFleetRun(task(), ips.slice(1));
  await pass(() => dancing().length === 3);
  void exit();
  await pass(() => dancing().length === 0);
});

test("the slider stays for a robot that has not begun, and the robot gets the exit again when it begins", async () => {
  fleet.robots[0]!.answer("request_dance", { result: "success" }, { delayMs: 1_500 });
  slowly();
  startFleetRun(task(), ips);
  await dance(2);
  expect(await exit()).toBe(true);
  expect(dancing()).toEqual([]);
  expect(fleet.told("request_interrupt_action_joystick")).toEqual([0, 0, 1, 2]);
  await becomes("none");
});

test("a moment without Wi-Fi neither ends the dance nor hides the slider", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.phone.ssid = "";
  fleet.robots.forEach((robot) => robot.drop());
  await new Promise((resolve) => setTimeout(resolve, 1_000));
  expect(phase()).toBe("running");
  fleet.phone.ssid = "Home";
  await asked();
  expect(fleet.told("request_interrupt_action_joystick")).toEqual([]);
  expect(await exit()).toBe(true);
  expect([phase(), dancing()]).toEqual(["none", []]);
});

test("in a poor Wi-Fi, a robot gets the exit although it takes long to connect", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.change({ welcomeMs: 3_500 });
  fleet.robots[0]!.drop();
  expect(await exit()).toBe(true);
  expect(dancing()).toEqual([]);
});

test("the slider stays for a robot that does not say whether it performs", async () => {
  fleet.robots[0]!.change({ tempo: 0.1 });
  fleet.robots[0]!.answer("request_get_action_library_status", undefined);
  startFleetRun(task(), ips);
  await dance();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  const startedAt = performance.now();
  await pass(() => performance.now() > startedAt + 25_000);
  expect([phase(), isAstray(), dancing()]).toEqual(["running", false, [0]]);
}, 60_000);

test("an exit ends the dance of all robots, even of one whose old connection is dead", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.losePower();
  setTimeout(() => fleet.robots[0]!.comeBack(), 1_500);
  expect(await exit()).toBe(true);
  expect(phase()).toBe("none");
  expect(dancing()).toEqual([]);
});

test("the slider stays if a robot refuses the exit, and works again", async () => {
  slowly();
  fleet.robots[1]!.answer("request_interrupt_action_joystick", { result: "fail" });
  startFleetRun(task(), ips);
  await dance();
  expect(await exit()).toBe(false);
  expect(phase()).toBe("running");
  expect(dancing()).toEqual([1]);
  fleet.robots[1]!.recover("request_interrupt_action_joystick");
  expect(await exit()).toBe(true);
  expect(dancing()).toEqual([]);
});

test("a robot that was out of reach during the exit gets it later, even if the user has left the fleet", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.leave();
  void exit();
  leaveFleet();
  await dance(1);
  fleet.robots[0]!.comeBack();
  await vi.waitFor(() => expect(dancing()).toEqual([]));
});

test("a run ends although one of its robots has lost its power", async () => {
  fleet.robots[0]!.change({ tempo: 1 });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.losePower();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");
}, 60_000);

test("if a robot goes limp during the run, the run fails and the robot gets no more commands", async () => {
  fleet.robots[0]!.change({ tempo: 1, endAfterExit: "never" });
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.received.length = 0;
  fleet.robots[0]!.change({ robot_status: "Damped" });
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  await pass(() => phase() === "failed");
  expect(fleet.told("request_interrupt_action_joystick")).not.toContain(0);
});

test("an exit reaches the others, but a limp robot gets no command, since it would stand up", async () => {
  slowly();
  startFleetRun(task(), ips);
  await dance();
  fleet.robots[0]!.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(getClient(ips[0]!)?.reported.status).toBe("Damped"));
  expect(await exit()).toBe(true);
  expect(new Set(fleet.told("request_interrupt_action_joystick"))).toEqual(new Set([1, 2]));
});

test.each([
  ["the exit", exit],
  ["a command to leave dance mode", leaveFleet],
])("after a lost connection, no robot gets %s before it has reported whether it is limp", async (_, command) => {
  const [limp] = fleet.robots;
  slowly();
  startFleetRun(task(), ips);
  await dance();
  limp!.change({ reports: "nothing" });
  limp!.change({ robot_status: "Damped" });
  limp!.drop();
  await vi.waitFor(() => expect(getClient(ips[0]!)?.isConnected()).toBe(false), { interval: 1 });
  if (command === leaveFleet) await vi.waitFor(() => expect(getClient(ips[0]!)?.isConnected()).toBe(true));
  limp!.received.length = 0;
  setTimeout(() => limp!.change({ reports: "all" }), 800);
  await command();
  await new Promise((resolve) => setTimeout(resolve, 1_000));
  const told = limp!.received.map(({ title }) => title);
  expect(told.filter((title) => /interrupt|enter_dance_mode/.test(title))).toEqual([]);
});

test("a robot that has reconnected, but has not reported its id yet, belongs to the next run", async () => {
  const [first] = fleet.robots;
  startFleetRun(task(), ips);
  await becomes("completed");
  first!.change({ reports: "nothing" });
  first!.drop();
  await vi.waitFor(() => expect(getClient(ips[0]!)?.isConnected()).toBe(false), { interval: 1 });
  await vi.waitFor(() => expect(getClient(ips[0]!)?.isConnected()).toBe(true));
  startFleetRun(task(), ips);
  first!.change({ reports: "all" });
  await becomes("completed");
});

test("the slider stays for a robot that confirms the exit but continues", async () => {
  fleet.robots[0]!.answer("request_interrupt_action_joystick", { result: "" });
  slowly();
  startFleetRun(task(), ips);
  await dance();
  expect(await exit()).toBe(false);
  expect([phase(), dancing()]).toEqual(["running", [0]]);
  fleet.robots[0]!.recover("request_interrupt_action_joystick");
  expect(await exit()).toBe(true);
  expect([phase(), dancing()]).toEqual(["none", []]);
});

test("a robot that was found at two addresses gets its command once", async () => {
  const ip = ipOf(9);
  onTestFinished(await startWifiProxy(ip, 5000, () => fleet.robots[0]!.port));
  const found = await connectFleet(4);
  expect(found).toContain(ip);
  expect(connectedClients()).toHaveLength(3);
  startFleetRun(task(), found);
  await dance();
  await becomes("completed");
  expect(fleet.told("request_dance")).toEqual([0, 1, 2]);
});
