import { expect, test } from "vitest";

import { compareVersions, isFirmwareOutdated } from "./compareVersions";

test.each([
  ["1.2.3", "1.2.4", 1],
  ["1.10.0", "1.9.9", -1],
  ["1.2", "1.2.0", 0],
  ["1.07.0", "1.7.0-beta", 0],
  ["V 1.2.3", "1.2.3", 0],
  ["1.2.3", "1.2.3.20250101", 1],
  ["1.2.3.20250101", "1.2.3", -1],
  ["1.2.3.20250101", "1.2.3.20250102", 1],
  ["1.2.3.5.20250101", "1.2.3.6.20250101", 0],
  ["1.2.3.4", "1.2.3.5", 1],
  ["1.2.3.4", "1.2.3.1234567", 1],
  ["1.2.3", "1.2.3.0.1", 1],
  ["1.x.0", "1.x.0", NaN],
  ["1.x.0", "2.0.0", 1],
  [undefined, "1.0.0", 1],
  ["1.0.0", null, -1],
  ["", undefined, 0],
])("compared with %s, the version %s is newer (1), older (-1) or equal (0): %s", (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
});

test.each([
  ["1.0.0", "1.0.1", true],
  ["1.0.1", "1.0.0", false],
  ["", "1.0.0", true],
  ["1.0.0", "", false],
  ["1.x.0", "1.x.0", false],
])("firmware %s is outdated by %s: %s", (current, latest, isOutdated) => {
  expect(isFirmwareOutdated(current, latest)).toBe(isOutdated);
});
