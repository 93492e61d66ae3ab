import { expect, test } from "vitest";

import { buildTimeline, findClip } from "./buildTimeline";

const unknown = undefined;

// Each row contains the known lengths of the clips, the declared length of the work, and a time. The expected result is
// the index of the clip at this time, and the position in the clip. All times are in seconds.
test.each([
  ["average lengths", [unknown, unknown, unknown], 60, 45, [2, 5]],
  ["one known length", [30, unknown, unknown], 60, 45, [1, 15]],
  ["a border", [30, 10, 20], 60, 40, [2, 0]],
  ["a border with rounding errors", [0.1, 0.2, 5], 0, 0.3, [2, 0]],
  ["after the end", [30, 10, 20], 60, 100, [2, 20]],
  ["before the start", [30, 10, 20], 60, -5, [0, 0]],
  ["the start, while no length is known", [unknown, unknown], 0, 0, [0, 0]],
])("finds the clip at a time: %s", (_, lengths, declared, time, [index, position]) => {
  expect(findClip(buildTimeline(lengths, declared), time)).toEqual({ index, position: expect.closeTo(position!, 3) });
});

test.each([
  ["the length of a single clip is more exact than the one that its work declares", [12.4], 12, 12.4],
  ["the declared length is known before all clips are", [30, unknown], 60, 60],
  ["without a declared length, the known ones count", [30, unknown], 0, 30],
  ["until a single clip has loaded, its declared length counts", [unknown], 12, 12],
])("%s", (_, lengths, declared, total) => {
  expect(buildTimeline(lengths, declared).total).toBe(total);
});
