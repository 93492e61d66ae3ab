import { expect, test } from "vitest";

import { redirectSystemPath } from "./redirectSystemPath";

test.each([
  ["///(tour)", true],
  ["///networkSettings?taskId=1", true],
  ["//list", true],
  ["///SmartTask?href=Patrol&mode=edit", false],
  ["///swarmTaskList", false],
  ["///list/../swarmTaskList", false],
])("a link from outside to %s opens its page: %s", (page, isOpen) => {
  const path = `robot-companion:${page}`;
  expect(redirectSystemPath({ path, initial: true })).toBe(isOpen ? path : "/");
  expect(redirectSystemPath({ path, initial: false })).toBe(isOpen ? path : null);
});
