import { expect, test } from "vitest";

import { createFrameThrottle } from "./createFrameThrottle";

/**
 * Runs a throttle of 50 ms at this frame rate, and returns the times between its ticks. The screen draws no frame from
 * `heldFrom` until `heldUntil`.
 */
function gapsAt(framesPerSecond: number, heldFrom = 0, heldUntil = 0) {
  const isDue = createFrameThrottle(50, 0);
  const frames = Array.from({ length: framesPerSecond }, (_, i) => ((i + 1) * 1_000) / framesPerSecond);
  const ticks = frames.filter((time) => (time < heldFrom || time >= heldUntil) && isDue(time));
  return ticks.map((time, i) => Math.round(time - (ticks[i - 1] ?? 0)));
}

test.each([60, 90, 120])("at %s frames a second, there are 20 ticks a second", (framesPerSecond) => {
  const gaps = gapsAt(framesPerSecond);
  expect(gaps).toHaveLength(20);
  expect(Math.max(...gaps)).toBeLessThan(60);
});

test.each([
  ["three frames", 140, 190, [50, 50, 100, 33, 50]],
  ["a long time", 140, 510, [50, 50, 417, 33, 50]],
])("after a delay of %s, the next tick comes sooner", (_, from, until, expected) => {
  expect(gapsAt(60, from, until).slice(0, 5)).toEqual(expected);
});
