import { expect, test } from "vitest";

import { deviceStorage } from "@/platform/deviceStorage";

import { officialLibraryCache } from "./officialLibraryCache";

const robotType = "HU_Q73_01";
const stored = { version: 1, robotType, cachedAt: 1, items: [{ dance_name: "wave" }] };

test.each([
  ["that is valid", stored, stored.items],
  ["of another version", { ...stored, version: 2 }, undefined],
  ["for another robot type", { ...stored, robotType: "HU_W84_01" }, undefined],
  ["without a valid time", { ...stored, cachedAt: "1" }, undefined],
  ["without a list", { ...stored, items: {} }, undefined],
])("loading a stored library %s", async (_, entry, items) => {
  await deviceStorage.setItem(`@vorlix-quendra:official-library:v1:${robotType}:dances`, JSON.stringify(entry));
  expect(await officialLibraryCache.load("dances", robotType)).toEqual(items);
});
