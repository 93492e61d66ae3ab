import { expect, test } from "vitest";

import { readFaultReport } from "./faultReport";
import { acknowledge, calm, follow } from "./faultWatch";

const close = Symbol("the user closes the dialog");
const hot = { active_faults: [{ fault_id: "F1", value: 85 }] };
const hotter = { active_faults: [{ fault_id: "F1", value: 95 }] };

test.each([
  ["a fault opens", [hot], true],
  ["the same fault stays closed", [hot, close, hot], false],
  ["a changed fault opens again", [hot, close, hotter], true],
  ["the same fault opens again after it was cleared", [hot, close, { event: "cleared" }, hot], true],
  ["a cleared fault closes", [hot, { event: "cleared" }], false],
  ["a quiet report does not open", [{ ...hot, prompt_type: "none" }], false],
  ["a quiet report does not close", [hot, { ...hotter, prompt_type: "none" }], true],
  ["a quiet report does not count as seen", [{ ...hot, prompt_type: "none" }, hot], true],
])("%s", (_, events, isOpen) => {
  const watch = events.reduce((before, event) => {
    if (event === close) return acknowledge(before);
    return follow(before, readFaultReport({ title: "notify_robot_fault", guid: "", data: { ...(event as object) } })!);
  }, calm);
  expect(watch.isOpen).toBe(isOpen);
});
