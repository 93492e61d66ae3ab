import { expect, test } from "vitest";

import { panLimits } from "./panLimits";

test.each([
  ["content that fits, around the middle", 600, 1, [120, 280]],
  ["the same content zoomed out, around the same middle", 600, 0.5, [120, 280]],
  ["longer content, until a gap of 80 shows", 3_000, 1, [-2_080, 80]],
  ["longer content zoomed out, until the same gap shows", 3_000, 0.5, [-1_330, -670]],
])("in a view of 1000, the pan limits of %s", (_, content, scale, band) => {
  expect(panLimits(1_000, content, scale, (1_000 - content) / 2)).toEqual(band);
});
