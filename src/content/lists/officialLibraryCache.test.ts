import { expect, test } from "vitest";

import { deviceStorage } from "@/platform/deviceStorage";

import { officialLibraryCache } from "./officialLibraryCache";

const robotType = "HU_Q73_01";
const stored = { version: 1, robotType, cachedAt: 1, items: [{ dance_name: "wave" }] };

test.each([
  ["as it was kept", stored, stored.items],
  ["of another version", { ...stored, version: 2 }, undefined],
  ["of another type of robots", { ...stored, robotType: "HU_W84_01" }, undefined],
  ["of no known time", { ...stored, cachedAt: "1" }, undefined],
  ["without a list", { ...stored, items: {} }, undefined],
])("a library %s", async (_, entry, items) => {
  await deviceStorage.setItem(`@vorlix-quendra:official-library:v1:${robotType}:dances`, JSON.stringify(entry));
  expect(await officialLibraryCache.load("dances", robotType)).toEqual(items);
});
