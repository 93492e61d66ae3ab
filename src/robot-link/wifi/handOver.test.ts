import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { link } from "../link";
import { useRobotStore } from "../useRobotStore";
import { handOver } from "./handOver";
import { useNetworkStore } from "./useNetworkStore";

const home = { SSID: "Home", BSSID: "1", frequency: 2_437, level: -50 };
const status = "request_wifi_connection_status";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.change({ ssid: "Office", joiningMs: 5_000 });
  link.connect(`ws://localhost:${robot.port}`);
  // The first batch of messages is through, and none is under way when the timers change.
  await vi.waitFor(() => expect(useRobotStore.getState().robot.accid).toBeTruthy());
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});
afterEach(() => {
  vi.useRealTimers();
  link.disconnect();
  robot.stop();
});

/** Hands the network over, and lets time run until it has an outcome; tells how long that took. */
async function run(isRemembered = true) {
  let outcome: string | undefined;
  const started = Date.now();
  createFlow().run(async (step) => {
    outcome = await step(handOver(step, { network: home, password: "secret", isRemembered }));
  });
  while (!outcome) {
    // The sockets need real time between the timers.
    for (let turn = 0; turn < 5; turn++) await new Promise((resolve) => setImmediate(resolve));
    await vi.advanceTimersByTimeAsync(100);
  }
  return { outcome, seconds: Math.round((Date.now() - started) / 1_000) };
}
const polls = () => robot.received.filter(({ title }) => title === status).length;

test("the robot takes the network and reports it, after another one, in quotes", async () => {
  expect((await run()).outcome).toBe("succeeded");
  expect(robot.received[0]?.data).toMatchObject({ wifi_band: 1, wifi_ssid: "Home", wifi_password: "secret" });
  expect(polls()).toBe(3);
  expect(useNetworkStore.getState().connectedWifi).toMatchObject({ ssid: "Home", password: "secret" });

  await run(false);
  expect(useNetworkStore.getState().getSavedWifi("Home")).toBeNull();
});

test.each([
  ["a refusal", () => robot.answer("request_connect_wifi", { result: "fail" }), "refused", 0, 0],
  ["no reply", () => robot.answer("request_connect_wifi", undefined), "refused", 30, 0],
  ["a wrong password", () => robot.change({ joining: "fails" }), "wrongPassword", 18, 8],
  ["another network", () => robot.answer(status, { result: "success", ssid: "home" }), "wrongPassword", 18, 8],
  ["no status", () => robot.answer(status, undefined), "wrongPassword", 80, 8],
])("%s ends it, and nothing is remembered", async (_, misbehave, outcome, seconds, count) => {
  misbehave();
  expect(await run()).toEqual({ outcome, seconds: expect.closeTo(seconds, -1) });
  expect(polls()).toBe(count);
  expect(useNetworkStore.getState().getSavedWifi("Home")).toBeNull();
});

test("a reply that comes after its time counts for the next question", async () => {
  robot.answer(status, { result: "success", ssid: "Home" }, { delayMs: 9_000 });
  expect((await run(false)).outcome).toBe("succeeded");
  expect(polls()).toBe(2);
});

test("a reply under another guid counts", async () => {
  robot.answer("request_connect_wifi", { result: "success" }, { guid: "another" });
  robot.answer(status, { result: "success", ssid: "Home" }, { guid: "another" });
  expect((await run(false)).outcome).toBe("succeeded");
  expect(polls()).toBe(1);
});
