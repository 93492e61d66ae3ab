import { beforeEach, expect, test } from "vitest";

import { abilitiesOf } from "./abilities";
import {
  isZefraOrPemkoHuAccid,
  isZefraRobotType,
  resolveProductLineFromAccid,
  resolveRobotTypeFromAccid,
  ROBOT_PEMKO,
  useRobotTypeStore,
} from "./robotTypes";

const choose = (type: string) => useRobotTypeStore.getState().setSelectedRobotType(type);
beforeEach(() => choose("  "));

test.each([
  ["HU_W84_01_0007", "HU_W84_01", "pemko", false, true],
  ["HU_Q72_01_0007", "HU_Q72_01", "zefra", true, true],
  [" hu_q74_01", " hu_q74_0", "zefra", true, true],
  ["hu_w84_01", "hu_w84_01", "pemko", false, false],
  ["HU_X11_01", "HU_X11_01", "pemko", false, false],
  ["", "HU_Q73_01", "pemko", false, false],
])("the robot id %o belongs to the type %o and the product line %s", (accid, type, line, isZefraType, isOurs) => {
  expect(resolveRobotTypeFromAccid(accid)).toBe(type);
  expect(resolveProductLineFromAccid(accid)).toBe(line);
  expect(isZefraRobotType(accid)).toBe(isZefraType);
  expect(isZefraOrPemkoHuAccid(accid)).toBe(isOurs);
});

test("the chosen type is used while the robot is unknown", () => {
  expect(abilitiesOf()).toEqual(abilitiesOf("HU_Q72_01_007"));
  choose(" HU_W84_01 ");
  expect(resolveRobotTypeFromAccid()).toBe("HU_W84_01");
  expect(abilitiesOf("")).toEqual(abilitiesOf(ROBOT_PEMKO));
  expect(abilitiesOf("HU_Q72_01_007").hasGamepad).toBe(true);
});
