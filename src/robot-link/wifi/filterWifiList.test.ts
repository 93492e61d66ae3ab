import { expect, test } from "vitest";

import { filterWifiList, isRobotWifiSsid } from "./filterWifiList";

test("a robot's own network is told from the others", () => {
  const names = ["Home", " hu_Q73_01_001", "Office", "xHU_", ""];
  const list = names.map((SSID) => ({ SSID }));
  expect(filterWifiList(list, "robot")).toEqual([list[1]]);
  expect(filterWifiList(list, "non-robot")).toEqual([list[0], list[2], list[3], list[4]]);
  expect(isRobotWifiSsid()).toBe(false);
});
