import { expect, test } from "vitest";

import { bandOf } from "./clamp";

test.each([
  ["what fits, round the middle", 600, 1, [120, 280]],
  ["zoomed out, round the same middle", 600, 0.5, [120, 280]],
  ["what is longer, until a gap of 80 shows", 3_000, 1, [-2_080, 80]],
  ["zoomed out about its middle, until the same gap shows", 3_000, 0.5, [-1_330, -670]],
])("in a view of 1000, a finger moves %s", (_, content, scale, band) => {
  expect(bandOf(1_000, content, scale, (1_000 - content) / 2)).toEqual(band);
});
