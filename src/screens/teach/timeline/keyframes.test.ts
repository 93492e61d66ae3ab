import { expect, test } from "vitest";

import { keyframeErrorAt, timeListOf } from "./keyframes";

test.each([
  [0, [0], "areaRecorded"],
  [1, [0], undefined],
  [5, [0, 5], "areaRecorded"],
  [4, [0, 5], "areaRecorded"],
  [5.4, [0, 5], "minInterval"],
  [5.995, [0, 5], undefined],
  [120, [0, 119], undefined],
  [120, [0, 120], "areaRecorded"],
])("why a keyframe at %s s can't follow those at %j s: %s", (time, keyframes, error) =>
  expect(keyframeErrorAt(time, keyframes)).toBe(error),
);

test("the robot gets the times of the keyframes and of the final stance", () => {
  expect(timeListOf([0, 3, 5])).toEqual(["0.00", "3.00", "5.00", "7.00"]);
});
