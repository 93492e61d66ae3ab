import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { ownAddress } from "../../vitest.cloud";
import { knock } from "./knock";

let robot: SimulatedRobot;
beforeAll(async () => void (robot = await startRobot(ownAddress, 0)));
afterAll(() => robot.stop());

test("somebody, nobody, and somebody who does not answer in time", async () => {
  const url = `ws://${ownAddress}:${robot.port}`;
  expect(await knock(url, 5_000)).toBe(true);
  expect(await knock(`ws://${ownAddress}:1`, 5_000)).toBe(false);
  robot.change({ welcomeMs: 500 });
  expect(await knock(url, 100)).toBe(false);
  // Whoever was too late is not left connected.
  await new Promise((resolve) => setTimeout(resolve, 700));
  await vi.waitFor(() => expect(robot.listenerCount()).toBe(0));
});
