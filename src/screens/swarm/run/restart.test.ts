import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { deviceStorage } from "@/platform/deviceStorage";

import { speedUpTime } from "../../../../vitest.speedUpTime";
import { ipOf, type SimulatedFleet, startSimulatedFleet } from "../simulatedFleet";

speedUpTime();

let fleet: SimulatedFleet;
beforeAll(async () => void (fleet = await startSimulatedFleet(3)));
afterAll(() => fleet.stop());

/** Restarts the app while all robots perform. `robots` is what it has stored. */
async function restart(robots: object[]) {
  for (const robot of fleet.robots) {
    robot.change({ robot_status: "Menu", controller_sequence_state: "running" });
    robot.received.length = 0;
  }
  await deviceStorage.setItem("started-robots-storage", JSON.stringify({ state: { robots } }));
  vi.resetModules();
  const { interruptSwarmAction, watchStartedRobots } = await import("./fleetRun");
  const { useStartedRobots } = await import("./startedRobots");
  void watchStartedRobots();
  await vi.waitFor(() => expect(useStartedRobots.getState()._hasHydrated).toBe(true));
  return { interruptSwarmAction, states: () => useStartedRobots.getState().robots.map(({ state }) => state) };
}
const started = (place: number, fields: object = {}) => ({
  ip: ipOf(place + 1),
  accid: fleet.robots[place]!.state.accid,
  state: "moving",
  ...fields,
});
const dancing = () => fleet.robots.map(({ state }) => state.controller_sequence_state === "running");

test("after a restart, robots that have finished and other robots at their addresses are ignored", async () => {
  const { states, interruptSwarmAction } = await restart([
    started(1, { state: "done" }),
    started(2, { accid: "HU_Q73_01_099" }),
  ]);
  expect(states()).toEqual(["moving"]);
  await expect(interruptSwarmAction()).rejects.toThrow();
  await vi.waitFor(() => expect(states()).toEqual(["lost"]));
  expect([fleet.told("request_interrupt_action_joystick"), fleet.robots[2]!.received]).toEqual([[], []]);
  expect(dancing()).toEqual([true, true, true]);
});

test("robots that perform during a restart continue until the user slides to exit", async () => {
  const { states, interruptSwarmAction } = await restart([started(0), started(1, { state: "lost" })]);
  expect(states()).toEqual(["moving", "lost"]);
  await vi.waitFor(() => expect(states()).toEqual(["moving", "moving"]));
  fleet.robots[1]!.change({ controller_sequence_state: "completed" });
  await vi.waitFor(() => expect(states()).toEqual(["moving", "done"]));
  expect(fleet.told("request_interrupt_action_joystick")).toEqual([]);
  await interruptSwarmAction();
  expect([dancing(), states()]).toEqual([
    [false, false, true],
    ["done", "done"],
  ]);
});
