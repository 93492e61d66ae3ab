import { expect, test } from "vitest";

import { isAccepted } from "./isAccepted";
import type { Reply } from "./robotMessage";

const reply = (data?: object) => async () => ({ title: "response_damping", guid: "", data }) as Reply;
const silence = async () => {
  throw new Error("WebSocket response timed out");
};

test.each([
  ["success", reply({ result: "success" }), true],
  ["no result", reply({}), true],
  ["an empty result", reply({ result: "" }), true],
  ["no data", reply(), true],
  ["a refusal", reply({ result: "fail" }), false],
  ["no answer", silence, false],
])("the robot answers a stop with %s", async (_, answer, expected) =>
  expect(await isAccepted(answer())).toBe(expected),
);
