import { expect, test } from "vitest";

import { isPreciseLocationAllowed, scanOrLatestList } from "./wifiRules";

test.each([
  ["exact", true, "fine", true],
  ["approximate", true, "coarse", false],
  ["refused", false, "none", false],
] as const)("a location permission that is %s", (_, granted, accuracy, isEnough) => {
  expect(isPreciseLocationAllowed({ granted, android: { accuracy } })).toBe(isEnough);
});

test("if Android refuses a scan, the last list is shown", async () => {
  const network = (SSID: string) => ({ SSID, BSSID: SSID, frequency: 5_180, level: -50 });
  const lastList = async () => [network("old")];
  expect(await scanOrLatestList(Promise.resolve([network("new")]), lastList)).toEqual([network("new")]);
  expect(await scanOrLatestList(Promise.resolve("it's only allowed to scan 4 times"), lastList)).toEqual([
    network("old"),
  ]);
});
