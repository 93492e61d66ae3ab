import { expect, test } from "vitest";

import { breakLongRuns } from "./breakLongRuns";

test.each([
  ["New:\n====", "New:\n=\u200B=\u200B=\u200B="],
  ["🎉🎉🎉", "🎉\u200B🎉\u200B🎉"],
  ["Walks well on pebbles", "Walks well on pebbles"],
])("%s can only wrap inside a run of equal characters", (text, wrapping) => {
  expect(breakLongRuns(text)).toBe(wrapping);
});
