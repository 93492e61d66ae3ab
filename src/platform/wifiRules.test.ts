import { expect, test } from "vitest";

import { isPreciseLocationAllowed, scanOrLatestList } from "./wifiRules";

test.each([
  ["exact", true, "fine", true],
  ["approximate", true, "coarse", false],
  ["refused", false, "none", false],
] as const)("a location permission that is %s", (_, granted, accuracy, isEnough) => {
  expect(isPreciseLocationAllowed({ granted, android: { accuracy } })).toBe(isEnough);
});

test("if Android refuses a scan, the list of the previous scan is shown", async () => {
  const network = (SSID: string) => ({ SSID, BSSID: SSID, frequency: 5_180, level: -50 });
  const latestList = async () => [network("old")];
  expect(await scanOrLatestList(Promise.resolve([network("new")]), latestList)).toEqual([network("new")]);
  expect(await scanOrLatestList(Promise.resolve("it's only allowed to scan 4 times"), latestList)).toEqual([
    network("old"),
  ]);
});
