import { expect, test } from "vitest";

import { placeMenu } from "./placeMenu";

const menu = { width: 200, height: 216 };
test.each([
  ["room below", 500, 536],
  ["just enough of it", 548, 584],
  ["none", 549, 329],
  ["none above either", 200, 4, 300],
])("a menu whose button has %s", (_, y, top, windowHeight = 800) => {
  expect(placeMenu({ x: 792, y, width: 32, height: 32 }, menu, windowHeight)).toEqual({ left: 624, top });
});
