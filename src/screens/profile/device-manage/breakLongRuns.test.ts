import { expect, test } from "vitest";

import { breakLongRuns } from "./breakLongRuns";

test.each([
  ["New:\n====", "New:\n=\u200B=\u200B=\u200B="],
  ["🎉🎉🎉", "🎉\u200B🎉\u200B🎉"],
  ["Walks well on pebbles", "Walks well on pebbles"],
])("%s may wrap inside its long runs only", (text, wrapping) => {
  expect(breakLongRuns(text)).toBe(wrapping);
});
