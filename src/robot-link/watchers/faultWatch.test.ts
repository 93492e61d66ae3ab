import { expect, test } from "vitest";

import { readFaultReport } from "./faultReport";
import { acknowledgeFaults, noFaults, receiveFaultReport } from "./faultWatch";

const close = Symbol("the user closes the dialog");
const at = (value: number) => ({ active_faults: [{ fault_id: "F1", value }] });
const [hot, hotter] = [at(85), at(95)];
const quiet = { ...hotter, prompt_type: "none" };

test.each([
  ["a fault", true, [hot]],
  ["a fault that the user has closed and the robot repeats", false, [hot, close, hot]],
  ["a new value of such a fault", true, [hot, close, hotter]],
  ["a fault that was cleared and has come back", true, [hot, close, { event: "cleared" }, hot]],
  ["a cleared fault", false, [hot, { event: "cleared" }]],
  ["a quiet report", false, [quiet]],
  ["a quiet report while the dialog is open", true, [hot, quiet]],
  ["a fault that was only reported quietly before", true, [quiet, hotter]],
])("whether the dialog is open after %s: %s", (_, isOpen, events) => {
  const watch = events.reduce((before, event) => {
    if (typeof event === "symbol") return acknowledgeFaults(before);
    return receiveFaultReport(before, readFaultReport({ title: "notify_robot_fault", guid: "", data: event })!);
  }, noFaults);
  expect(watch.isOpen).toBe(isOpen);
});

test("the list follows the newest report, also while it is closed", () => {
  const reports = [hot, hotter].map((data) => readFaultReport({ title: "notify_robot_fault", guid: "", data })!);
  const closed = acknowledgeFaults(receiveFaultReport(noFaults, reports[0]!));
  expect(receiveFaultReport(closed, reports[1]!).report).toBe(reports[1]);
});
