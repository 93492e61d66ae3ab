import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { pairGamepad } from "./pairGamepad";

const realTimeout = setTimeout;
const toast = () => useToastStore.getState().toast?.title;

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(true));
});
afterEach(() => {
  vi.useRealTimers();
  link.disconnect();
  robot.stop();
});

test.each([
  ["at once", { result: "success", notify_pairing_result: "pairing_success" }, "Paired successfully"],
  ["never", { result: "fail", notify_pairing_result: "busy" }, "Pairing request failed: fail busy"],
])("a gamepad is found %s", async (_, answer, expected) => {
  robot.answer("request_joystick_pairing_start", answer);
  await pairGamepad();
  expect(toast()).toBe(expected);
  expect(robot.received.map(({ title }) => title)).not.toContain("request_joystick_pairing_status");
});

test("a lost link ends the search", async () => {
  const pairing = pairGamepad();
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  robot.drop();
  await pairing;
  expect(toast()).toBe("Connection failed: pairing timed out");
});

test("the search for a gamepad ends after 80 seconds", async () => {
  robot.state.isGamepadNear = false;
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  let isOver = false;
  void pairGamepad().then(() => (isOver = true));
  const start = performance.now();
  while (!isOver) {
    await vi.advanceTimersByTimeAsync(500);
    // The timers are simulated, but the sockets need real time for their messages.
    await new Promise((resolve) => realTimeout(resolve, 2));
  }
  expect(toast()).toBe("Connection failed: pairing timed out");
  expect((performance.now() - start) / 1_000).toBeCloseTo(81, -1);
});
