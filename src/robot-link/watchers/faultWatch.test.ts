import { expect, test } from "vitest";

import { readFaultReport } from "./faultReport";
import { acknowledge, receiveReport, noFaults } from "./faultWatch";

const close = Symbol("the user closes the dialog");
const at = (value: number, level = "WARNING") => ({
  active_faults: [{ fault_id: "F1", value, display_level: level }],
});
const [hot, hotter, hottest] = [at(85), at(95), at(105)];
const cleared = { event: "cleared" };

test.each([
  ["a fault opens", [hot], true],
  ["the same fault stays closed", [hot, close, hot], false],
  ["a changed value opens again", [hot, close, hotter], true],
  ["values alone open it only once more", [hot, close, hotter, close, hottest, hot, hotter], false],
  ["a second press on the button counts for nothing", [hot, close, close, hotter], true],
  ["a worse fault opens again, whatever was closed", [hot, close, hotter, close, at(105, "ERROR")], true],
  ["another robot's fault opens again", [hot, close, hotter, close, { ...hot, from: "HU_Q73_01_002" }], true],
  ["the same fault opens again after it was cleared", [hot, close, hotter, close, cleared, hot], true],
  ["a cleared fault closes", [hot, cleared], false],
  ["a quiet report does not open", [{ ...hot, prompt_type: "none" }], false],
  ["a quiet report does not close", [hot, { ...hotter, prompt_type: "none" }], true],
  ["a quiet report does not count as seen", [{ ...hot, prompt_type: "none" }, hot], true],
])("%s", (_, events, isOpen) => {
  const watch = events.reduce((before, event) => {
    if (typeof event === "symbol") return acknowledge(before);
    const { from = "HU_Q73_01_001", ...data } = event as { from?: string };
    return receiveReport(before, readFaultReport({ accid: from, title: "notify_robot_fault", guid: "", data })!);
  }, noFaults);
  expect(watch.isOpen).toBe(isOpen);
});

test("the list follows the newest report, also while it is closed", () => {
  const reports = [hot, hotter].map((data) => readFaultReport({ title: "notify_robot_fault", guid: "", data })!);
  const closed = acknowledge(receiveReport(noFaults, reports[0]!));
  expect(receiveReport(closed, reports[1]!).report).toBe(reports[1]);
});
