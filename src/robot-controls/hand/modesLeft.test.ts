import { expect, test } from "vitest";

import { useRobotStore } from "@/robot-link";

import { modeLeft, modeOf, rememberMode } from "./modesLeft";
import { modes } from "./modes";

test("each robot of a fleet is known to be in its mode, until it is seen out of it", () => {
  const { setIsConnected, report } = useRobotStore.getState();
  rememberMode("HU_Q73_01_001", modes.dance);
  rememberMode("HU_Q73_01_007", modes.dance);
  setIsConnected(true);
  report({ accid: "HU_Q73_01_007", robotStatus: "Menu" });
  expect(modeLeft()).toBe(modes.dance);
  report({ robotStatus: "Walk" });
  report({ robotStatus: "Menu" });
  expect([modeLeft(), modeOf("HU_Q73_01_001")]).toEqual([undefined, modes.dance]);
});
