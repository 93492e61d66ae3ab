import { Dimensions } from "react-native";
import { expect, test, vi } from "vitest";

import { designScale } from "./useDesignScale";

const canvas = { width: 1280, height: 800 };

test.each([
  [canvas, {}, 10.3, 10.5],
  [canvas, { round: false }, 10.3, 10.3],
  [{ width: 1920, height: 720 }, {}, 20, 30],
  [{ width: 600, height: 600 }, { baseWidth: 300 }, 20, 40],
  [canvas, { clampMin: 12 }, 10, 12],
  [canvas, { clampMin: 10, clampMax: 5 }, 20, 5],
])("in %o with %o, %s becomes %s", (window, options, size, scaled) => {
  vi.spyOn(Dimensions, "get").mockReturnValue({ ...canvas, scale: 2, fontScale: 1 });
  expect(designScale(window, options).scaledWidth(size)).toBe(scaled);
});
