import { expect, test } from "vitest";

import { readBatch } from "./readBatch";

const from = (accid: string) => ({ accid, title: "", guid: "", data: {} });
const systemInfo = (values: Record<string, unknown>) => ({
  title: "notify_robot_info",
  guid: "",
  data: {
    result: [{ hardware_id: "system_info", values: Object.entries(values).map(([key, value]) => ({ key, value })) }],
  },
});

test.each([
  ["HU-Q73-2.1.0", "2.1.0"],
  ["2.1.0", "2.1.0"],
  ["HU-", ""],
])("the reported version %s is read as %j", (reported, version) => {
  expect(readBatch([systemInfo({ version: reported })])).toEqual({ version });
});

test("the latest value of each field in a batch counts; blanks are not an id", () => {
  const batch = [
    from("HU_Q73_01_001"),
    systemInfo({ robot_status: "StandUp", walk_gait: "walk" }),
    systemInfo({ robot_status: "Walk", walk_gait: 7 }),
    from("  "),
  ];
  expect(readBatch(batch)).toEqual({
    accid: "HU_Q73_01_001",
    robotStatus: "Walk",
    walkGait: "walk",
    hasReported: true,
  });
});

test("only a Zefra has a light, whichever line is chosen", () => {
  const report = systemInfo({ led_global_enable: "1" });
  expect(readBatch([report], "HU_Q74_01_007")).toEqual({ lightStatus: "1" });
  expect(readBatch([report], "HU_W84_01_014")).toEqual({ lightStatus: "" });
  expect(readBatch([from("HU_W84_01_014"), report])).toMatchObject({ lightStatus: "" });
});
