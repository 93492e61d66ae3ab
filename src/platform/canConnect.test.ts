import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { ownAddress } from "../../vitest.cloud";
import { canConnect } from "./canConnect";

let robot: SimulatedRobot;
beforeAll(async () => void (robot = await startRobot(ownAddress, 0)));
afterAll(() => robot.stop());

test("`canConnect` is true for a listener, and false if there is none, or if it answers too late", async () => {
  const url = `ws://${ownAddress}:${robot.port}`;
  expect(await canConnect(url, 5_000)).toBe(true);
  expect(await canConnect(`ws://${ownAddress}:1`, 5_000)).toBe(false);
  robot.change({ welcomeMs: 500 });
  expect(await canConnect(url, 100)).toBe(false);
  // A connection that opens too late is closed.
  await new Promise((resolve) => setTimeout(resolve, 700));
  await vi.waitFor(() => expect(robot.listenerCount()).toBe(0));
});
