import { afterEach, expect, test, vi } from "vitest";

import { createFlow } from "@/core/flow";
import { useRobotStore } from "@/robot-link";

import { waitForLink } from "./waitForLink";

afterEach(() => void vi.useRealTimers());

/** `changes`: the times in milliseconds at which the link goes up, down, up again, and so on. */
test.each([
  ["up at once and steady", [0], "steady", 2_000],
  ["up late and steady", [1_500], "steady", 3_500],
  ["never up", [], "notRobotHotspot", 2_000],
  ["up too late", [2_300], "notRobotHotspot", 2_000],
  ["dropped at once", [500, 900], "notRobotHotspot", 2_000],
  ["dropped before it was steady", [1_500, 2_500], "connectTimeout", 10_000],
  ["dropped, and back for good", [1_500, 2_500, 4_000], "steady", 6_000],
])("a link that is %s", async (_, changes, expected, time) => {
  vi.useFakeTimers();
  const { setIsConnected } = useRobotStore.getState();
  setIsConnected(false);
  changes.forEach((at, i) => setTimeout(() => setIsConnected(i % 2 === 0), at));
  const start = Date.now();
  let end: [string, number] | undefined;
  createFlow().run(async (step) => {
    const outcome = await step(waitForLink(step));
    end = [outcome, Date.now() - start];
  });
  await vi.advanceTimersByTimeAsync(15_000);
  expect(end).toEqual([expected, expect.closeTo(time, -3)]);
});
