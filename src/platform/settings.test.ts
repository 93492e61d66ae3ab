import { expect, test } from "vitest";

import { readSettings } from "./settings";

const some = { mainServerUrl: "https://main.test", robotHotspotPassword: "", tivraManageApiToken: "t" };

test("during development, missing settings lead to the simulator", () => {
  const { settings, missing } = readSettings(some, false);
  expect(settings).toMatchObject({ mainServerUrl: "https://main.test", contentUrl: "http://localhost:7100/content" });
  expect(missing).toEqual([]);
});

test("a released app lists missing settings, and never looks for the simulator", () => {
  const { settings, missing } = readSettings(some, true);
  expect(JSON.stringify(settings)).not.toMatch("localhost");
  expect(missing).toContain("EXPO_PUBLIC_TIVRA_KNOWLEDGE_BETA_URL");
  expect(missing).toContain("EXPO_PUBLIC_ROBOT_HOTSPOT_PASSWORD");
  expect(missing).toHaveLength(14);
  expect(missing).not.toContain("EXPO_PUBLIC_SIMULATOR_ADDRESS");
  expect(readSettings(some, true, true).missing).toContain("EXPO_PUBLIC_SIMULATOR_ADDRESS");
});
