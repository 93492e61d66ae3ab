import { afterEach, expect, test } from "vitest";

import { ROBOT_PEMKO, useRobotTypeStore } from "@/core/robotTypes";

import { readBatch } from "./readBatch";

const { setSelectedRobotType } = useRobotTypeStore.getState();
afterEach(() => setSelectedRobotType(""));

const systemInfo = (values: Record<string, unknown>) =>
  JSON.stringify({
    title: "notify_robot_info",
    data: {
      result: [{ hardware_id: "system_info", values: Object.entries(values).map(([key, value]) => ({ key, value })) }],
    },
  });

test.each([
  ["HU-Q73-2.1.0", "2.1.0"],
  ["2.1.0", "2.1.0"],
  ["HU-", ""],
])("version %s", (reported, version) => {
  expect(readBatch([systemInfo({ version: reported })])).toEqual({ version });
});

test("each field has the last word of the batch; blanks are no identity", () => {
  const batch = [
    JSON.stringify({ accid: "HU_Q73_01_001" }),
    systemInfo({ robot_status: "StandUp", walk_gait: "walk" }),
    systemInfo({ robot_status: "Walk", walk_gait: 7 }),
    JSON.stringify({ accid: "  " }),
  ];
  expect(readBatch(batch)).toEqual({ accid: "HU_Q73_01_001", robotStatus: "Walk", walkGait: "walk" });
});

test("only a Zefra has a light", () => {
  const batch = [systemInfo({ led_global_enable: "1" })];
  expect(readBatch(batch)).toEqual({ lightStatus: "1" });
  setSelectedRobotType(ROBOT_PEMKO);
  expect(readBatch(batch)).toEqual({ lightStatus: "" });
});
