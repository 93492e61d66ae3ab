import { expect, test } from "vitest";

import { getRobotStatusLabel } from "./robotLabels";

test.each([
  ["Walk", "en", "Walk"],
  ["Menu", undefined, "舞蹈/动作模式"],
  ["Flying", "en", "Flying"],
  ["constructor", "en", "constructor"],
  ["__proto__", "zh", "__proto__"],
] as const)("the state %s in %s reads %s", (status, language, label) => {
  expect(getRobotStatusLabel(status, language)).toBe(label);
});
