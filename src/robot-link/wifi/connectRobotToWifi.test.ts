import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { link } from "../link";
import { robotNow } from "../useRobotStore";
import { connectRobotToWifi } from "./connectRobotToWifi";
import { useNetworkStore } from "./useNetworkStore";

const home = { SSID: "Home", BSSID: "1", frequency: 2_437, level: -50 };
const status = "request_wifi_connection_status";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.change({ ssid: "Office", joiningMs: 5_000 });
  link.connect(`ws://localhost:${robot.port}`);
  // Waits for the first batch of messages: none may be pending when the timers are replaced.
  await vi.waitFor(() => expect(robotNow().accid).toBeTruthy());
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});
afterEach(() => {
  vi.useRealTimers();
  link.disconnect();
  robot.stop();
});

/**
 * Connects the robot to the network `home`, and advances the timers until there is an outcome. Also returns how long
 * that took.
 */
async function run(isRemembered = true) {
  let outcome: string | undefined;
  const started = Date.now();
  createFlow().run(async (step) => {
    outcome = await step(connectRobotToWifi(step, { network: home, password: "secret", isRemembered }));
  });
  while (!outcome) {
    // The simulated robot reports at real intervals, but this test uses fake timers. So the test triggers each report.
    robot.change({});
    // The sockets need some real time between the timers.
    for (let turn = 0; turn < 5; turn++) await new Promise((resolve) => setImmediate(resolve));
    await vi.advanceTimersByTimeAsync(100);
  }
  return { outcome, seconds: Math.round((Date.now() - started) / 1_000) };
}
const polls = () => robot.received.filter(({ title }) => title === status).length;

test("the connection succeeds when the robot reports the new network, even in quotes and after the old one", async () => {
  expect((await run()).outcome).toBe("succeeded");
  expect(robot.received[0]?.data).toMatchObject({ wifi_band: 1, wifi_ssid: "Home", wifi_password: "secret" });
  expect(polls()).toBe(3);
  expect(useNetworkStore.getState().connectedWifi).toMatchObject({ ssid: "Home", password: "secret" });

  await run(false);
  expect(useNetworkStore.getState().getSavedWifi("Home")).toBeNull();
});

const isOn = (ssid: string) => () => robot.answer(status, { result: "success", ssid });
const silence = (...titles: string[]) => titles.forEach((title) => robot.answer(title, undefined));
const connect = "request_connect_wifi";

test.each([
  ["a refusal", () => robot.answer(connect, { result: "fail" }), "failed", 1, 0],
  ["a wrong password", () => robot.change({ joining: "fails" }), "wrongPassword", 20, 8],
  ["another network", isOn("home"), "wrongPassword", 20, 8],
  ["no status", () => silence(status), "failed", 130, 8],
  ["no answer at all", () => silence(connect, status), "failed", 130, 8],
])("%s ends the attempt, and no password is saved", async (_, misbehave, outcome, mostSeconds, count) => {
  misbehave();
  const end = await run();
  expect(end.outcome).toBe(outcome);
  expect(end.seconds).toBeLessThanOrEqual(mostSeconds);
  expect(polls()).toBe(count);
  expect(useNetworkStore.getState().getSavedWifi("Home")).toBeNull();
});

test("one answer in eight is enough to tell a wrong password", async () => {
  robot.answer(status, () => (polls() === 5 ? { result: "fail" } : undefined));
  expect((await run()).outcome).toBe("wrongPassword");
});

test.each([
  ["the answer to the request is lost", () => robot.answer(connect, () => void robot.change({ ssid: "Home" }))],
  ["the robot is out of reach while it joins", () => robot.answer(connect, leaveAWhile)],
  ["it answers late", () => robot.answer(status, { result: "success", ssid: "Home" }, { delayMs: 9_000 })],
  [
    "it answers under another guid",
    () => {
      robot.answer(connect, { result: "success" }, { guid: "another" });
      robot.answer(status, { result: "success", ssid: "Home" }, { guid: "another" });
    },
  ],
])("the connection succeeds although %s", async (_, misbehave) => {
  misbehave();
  expect((await run(false)).outcome).toBe("succeeded");
  expect(polls()).toBeLessThan(4);
});

function leaveAWhile() {
  robot.leave();
  robot.state.ssid = "Home";
  setTimeout(robot.comeBack, 30_000);
  return undefined;
}

test("an answer that comes late does not count for the next network", async () => {
  robot.answer(connect, { result: "fail" }, { delayMs: 3_000 });
  const office = createFlow();
  office.run(async (step) => {
    await step(
      connectRobotToWifi(step, { network: { ...home, SSID: "Office" }, password: "secret", isRemembered: false }),
    );
  });
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  office.stop();
  robot.answer(connect, { result: "success" }, { delayMs: 5_000 });
  expect((await run(false)).outcome).toBe("succeeded");
});
