import { act, renderHook } from "@testing-library/react";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";
import { settings } from "@/platform/settings";

import type { SimulatedRobot } from "../../../../simulator/robot/robot";
import { ownAddress } from "../../../../vitest.cloud";
import { type SimulatedFleet, startSimulatedFleet, watchWakeLock } from "../simulatedFleet";
import { connectOverHotspot } from "./connectOverHotspot";
import { useWifiSetup } from "./useWifiSetup";

let fleet: SimulatedFleet;
beforeAll(async () => {
  fleet = await startSimulatedFleet(2, true);
  settings.robotHotspotPassword = "12345678";
});
afterAll(() => fleet.stop());
beforeEach(
  () =>
    void vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "performance"] }),
);
afterEach(() => void vi.useRealTimers());

const wifi = { network: { SSID: "Office", frequency: 5_180 }, password: "secret12" };

/** Lets time pass until the condition is met. */
async function pass(isReached: () => boolean) {
  while (!isReached()) {
    await act(async () => {
      for (let turn = 0; turn < 10; turn++) await new Promise((resolve) => setImmediate(resolve));
      await vi.advanceTimersByTimeAsync(50);
    });
  }
}

/** Resolves to the outcome, or to the error message. */
async function configure(name: string) {
  let outcome: unknown;
  createFlow().run(async (step) => {
    outcome = await step(
      connectOverHotspot(step, name, `ws://${ownAddress}:5000`, wifi).catch((error) => error.message),
    );
  });
  await pass(() => outcome !== undefined);
  return outcome;
}

test.each<[string, (robot: SimulatedRobot) => void, unknown]>([
  ["that joins the network", () => {}, true],
  ["that gets a wrong password", (robot) => robot.change({ joining: "fails" }), false],
  ["that never reports its network", (robot) => robot.answer("request_wifi_connection_status", undefined), true],
  ["that gives no result", (robot) => robot.answer("request_connect_wifi", {}), false],
])("a robot %s", async (_, happen, expected) => {
  const robot = fleet.robots[1]!;
  robot.change({ ssid: "Home", joining: "works", joiningMs: 500 });
  ["request_connect_wifi", "request_wifi_connection_status"].forEach(robot.recover);
  happen(robot);
  expect(await configure(robot.state.accid)).toBe(expected);
  const { data } = robot.received.findLast(({ title }) => title === "request_connect_wifi")!;
  expect(data).toMatchObject({ wifi_band: 0, wifi_ssid: "Office", wifi_password: "secret12" });
  expect(fleet.robots[0]!.received).toEqual([]);
});

test("if the tablet can't join a robot's hotspot, or is not told the outcome, this is an error", async () => {
  fleet.phone.joining = "fails";
  expect(await configure("HU_Q73_01_001")).toContain("has not joined");
  fleet.phone.joining = "never";
  expect(await configure("HU_Q73_01_001")).toBe("连接设备 Wi-Fi 超时");
  fleet.phone.joining = "works";
});

test("the screen stays on while the robots are being configured", async () => {
  vi.useRealTimers();
  const screen = watchWakeLock();
  const { result, unmount } = renderHook(() => useWifiSetup(["HU_Q73_01_001"], wifi, () => {}));
  act(() => result.current.start());
  await vi.waitFor(() => expect(screen.isKeptOn()).toBe(true));
  unmount();
  await vi.waitFor(() => expect(screen.isKeptOn()).toBe(false));
});

test("another attempt can start while the previous result is shown; then only its outcome is reported", async () => {
  fleet.phone.joining = "fails";
  const outcomes: string[][] = [];
  const devices = ["HU_Q73_01_001"];
  const { result, unmount } = renderHook(() => useWifiSetup(devices, wifi, (failed) => void outcomes.push(failed)));
  act(() => result.current.start());
  await pass(() => !result.current.isRunning);
  expect(result.current.statuses).toEqual(["failed"]);
  expect(outcomes).toEqual([]);
  act(() => result.current.start());
  expect(result.current.isRunning).toBe(true);
  await pass(() => outcomes.length > 0);
  expect(outcomes).toEqual([devices]);
  unmount();
  fleet.phone.joining = "works";
});
