import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";

import { until } from "@/core/until";

import {
  connectFleet,
  connectionsByRobot,
  ipOf,
  isSearchOver,
  type SimulatedFleet,
  startSimulatedFleet,
} from "../simulatedFleet";
import { cancelScan, disconnectAllExcept, leaveFleet, scanAndConnectAll } from "./scan";
import { getClient, useLanDeviceStore } from "./useLanDeviceStore";

let fleet: SimulatedFleet;
beforeAll(async () => void (fleet = await startSimulatedFleet(4)));
afterAll(() => fleet.stop());
const accids = ["HU_Q73_01_001", "hu_q73_01_007", "HU_W84_01_014", "hu_w84_01_015"];
afterEach(() => {
  leaveFleet();
  fleet.robots.forEach((robot, i) => {
    robot.change({ accid: accids[i], reports: "all", welcomeMs: 0 });
    robot.received.length = 0;
  });
});
const listeners = () => fleet.robots.map((robot) => robot.listenerCount());
const all = (count: number) => accids.map(() => count);
/** Repeats the search until all robots are being connected, since a busy machine may miss some. */
async function reachAll() {
  do {
    scanAndConnectAll();
    await until(useLanDeviceStore, ({ search }) => search !== "scanning");
    await vi.waitFor(() => expect(listeners()).toEqual(all(1)), { timeout: 1_000 }).catch(() => {});
  } while (listeners().some((count) => count !== 1));
}

test("robots of both product lines are connected; others, and those that do not report their id, are not", async () => {
  fleet.robots.forEach((robot, i) => robot.change({ accid: accids[i] }));
  await connectFleet(4);
  expect(connectionsByRobot()).toEqual({
    HU_Q73_01_001: true,
    hu_q73_01_007: true,
    HU_W84_01_014: true,
    hu_w84_01_015: false,
  });
  await vi.waitFor(() => expect(listeners()).toEqual([1, 1, 1, 0]));

  fleet.robots[0]!.change({ reports: "nothing" });
  await connectFleet(4);
  expect(connectionsByRobot()).toMatchObject({ [ipOf(1)]: false, HU_W84_01_014: true });
});

test("in a poor Wi-Fi, a robot has as much time for its first report as in a good one", async () => {
  const slow = fleet.robots[2]!;
  slow.change({ welcomeMs: 3_200, reports: "nothing" });
  const connectingAll = connectFleet(4);
  await until(useLanDeviceStore, ({ search }) => search === "connecting");
  await vi.waitFor(() => expect(slow.listenerCount()).toBe(1), { timeout: 10_000 });
  slow.change({ reports: "all" });
  await connectingAll;
  expect(connectionsByRobot()).toMatchObject({ HU_W84_01_014: true });
});

test("a cancelled search stays cancelled, and leaves no robot connected", async () => {
  await connectFleet(4);
  scanAndConnectAll();
  cancelScan();
  expect(isSearchOver()).toBe(true);
  expect(Object.values(connectionsByRobot())).not.toContain(true);
  scanAndConnectAll();
  cancelScan();
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(listeners()).toEqual(all(0));
});

test("a new search ends the previous one and closes its connections", async () => {
  fleet.robots[3]!.change({ reports: "nothing" });
  await reachAll();
  await connectFleet(4);
  await vi.waitFor(() => expect(listeners()).toEqual([1, 1, 1, 0]));
});

test("a robot whose connection is lost while others are being connected is not shown as connected", async () => {
  fleet.robots[3]!.change({ reports: "nothing" });
  await reachAll();
  fleet.robots[0]!.drop();
  await vi.waitFor(() => expect(isSearchOver()).toBe(true));
  expect(connectionsByRobot()).toMatchObject({ HU_Q73_01_001: false, HU_W84_01_014: true });
});

test("only the selected robots stay connected, and leave dance mode when the user leaves the fleet", async () => {
  const [first = "", second = ""] = await connectFleet(4);
  fleet.robots.forEach(({ received }) => (received.length = 0));
  disconnectAllExcept([second]);
  await vi.waitFor(() => expect(listeners()).toEqual([0, 1, 0, 0]));
  expect(useLanDeviceStore.getState().devices).toHaveLength(1);
  expect(getClient(first)).toBeUndefined();
  leaveFleet();
  await vi.waitFor(() => expect(fleet.told("request_enter_dance_mode")).toEqual([1]));
});

test("leaving the fleet does not affect robots that are performing, limp or being taught", async () => {
  fleet.robots[1]!.change({ robot_status: "Menu", controller_sequence_state: "running" });
  fleet.robots[2]!.change({ robot_status: "Damped" });
  fleet.robots[3]!.change({ robot_status: "Teaching" });
  await connectFleet(4);
  fleet.robots.forEach(({ received }) => (received.length = 0));
  leaveFleet();
  await vi.waitFor(() => expect(listeners()).toEqual([0, 0, 0, 0]));
  expect(fleet.told("request_enter_dance_mode")).toEqual([0]);
  expect(fleet.robots[1]!.state.controller_sequence_state).toBe("running");
});
