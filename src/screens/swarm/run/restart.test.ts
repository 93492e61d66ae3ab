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
  const names = Object.fromEntries(fleet.robots.map(({ state }) => [state.accid, "dance"]));
  await deviceStorage.setItem("robot-mode-storage", JSON.stringify({ state: { names } }));
  vi.resetModules();
  const { interruptSwarmAction, findStartedRobots } = await import("./fleetRun");
  const { mayMove, useStartedRobots } = await import("./startedRobots");
  void findStartedRobots();
  await vi.waitFor(() => expect(useStartedRobots.getState()._hasHydrated).toBe(true));
  const doings = () => useStartedRobots.getState().robots.map(({ doing }) => doing);
  return { doings, interruptSwarmAction, isSliderVisible: () => useStartedRobots.getState().robots.some(mayMove) };
}
const started = (place: number, fields: object = {}) => ({
  ip: ipOf(place + 1),
  accid: fleet.robots[place]!.state.accid,
  startedAt: Date.now() - 60_000,
  doing: "performing",
  ...fields,
});
const dancing = () => fleet.robots.map(({ state }) => state.controller_sequence_state === "running");

test("after a restart, robots from yesterday, robots that have finished, and other robots at their addresses are ignored", async () => {
  const { doings, interruptSwarmAction, isSliderVisible } = await restart([
    started(0, { startedAt: Date.now() - 24 * 3_600_000 }),
    started(1, { doing: "done" }),
    started(2, { accid: "HU_Q73_01_099" }),
  ]);
  expect(doings()).toEqual(["performing"]);
  await expect(interruptSwarmAction()).rejects.toThrow();
  await vi.waitFor(() => expect(isSliderVisible()).toBe(false));
  expect([fleet.told("request_interrupt_action_joystick"), fleet.robots[2]!.received]).toEqual([[], []]);
  expect(dancing()).toEqual([true, true, true]);
});

test("robots that perform during a restart continue until the user slides to exit", async () => {
  const { doings, interruptSwarmAction, isSliderVisible } = await restart([started(0), started(1)]);
  expect(isSliderVisible()).toBe(true);
  await vi.waitFor(() => expect(doings()).toEqual(["performing", "performing"]));
  fleet.robots[1]!.change({ controller_sequence_state: "completed" });
  await vi.waitFor(() => expect(doings()).toEqual(["performing", "done"]));
  expect(fleet.told("request_interrupt_action_joystick")).toEqual([]);
  // The app had put the robot into this mode, and no other tablet uses it.
  await vi.waitFor(() => expect(fleet.told("request_enter_dance_mode")).toEqual([1]), { timeout: 15_000 });
  await interruptSwarmAction();
  expect([dancing(), isSliderVisible()]).toEqual([[false, false, true], false]);
});
