import { expect, test } from "vitest";

import type { RobotMessage } from "../robotMessage";
import { readFaultReport } from "./faultReport";

const notice = (data: object) => readFaultReport({ title: "notify_robot_fault", guid: "", data: { ...data } });
const fault = { fault_id: "F1", fault_name: "Left knee hot", display_level: "ERROR" };

test.each([
  ["another title", { title: "notify_robot_info", data: {} }],
  ["no data", { title: "notify_robot_fault" }],
  ["a list for data", { title: "notify_robot_fault", data: [fault] }],
  ["a failed reply", { title: "response_get_robot_fault", data: { result: "failed", active_faults: [fault] } }],
])("%s says nothing of faults", (_, message) => {
  expect(readFaultReport(message as RobotMessage)).toBeUndefined();
});

test.each([
  ["nothing", {}],
  ["cleared", { event: "cleared", active_faults: [fault] }],
  ["OK, whatever is listed", { display_level: "OK", active_faults: [fault] }],
  ["expected level OK", { exp_level: "OK", primary_fault: fault }],
  ["a main fault without words", { primary_fault: { name: "  ", value: 3 } }],
  ["only a most severe one", { most_severe: fault }],
  ["lists of nonsense", { active_faults: [null, 7, "F1", []], primary_fault: "F1" }],
  ["an object for the list", { active_faults: { 0: fault } }],
])("no active fault: %s", (_, data) => {
  expect(notice(data)).toBeNull();
});

test.each([
  [
    "the listed faults alone",
    { active_faults: [fault, 7, { name: "B" }], primary_fault: { name: "C" } },
    ["Left knee hot", "B"],
  ],
  ["main and most severe fault", { primary_fault: fault, most_severe: { fault_id: "F2" } }, ["Left knee hot", "F2"]],
  ["the same fault once", { primary_fault: fault, most_severe: { ...fault, name: "B" } }, ["Left knee hot"]],
  ["two without an id count as the same", { primary_fault: { name: "A" }, most_severe: { name: "B" } }, ["A"]],
  ["a fault without a name", { active_faults: [{ value: 3 }] }, [""]],
])("%s", (_, data, names) => {
  expect(notice(data)?.faults.map(({ name }) => name)).toEqual(names);
});

test("the report completes what a fault leaves out; a text is shown only once; wrong types count as missing", () => {
  const about = { recoverable: true, report_required: true, display_level: "WARNING" };
  const [first, second] = notice({
    ...about,
    active_faults: [
      { name: " A ", detail: "Hot", app_message: "Hot", recoverable: false },
      {
        name: ["B"],
        fault_id: "F2",
        message: "Stop the robot",
        app_message: "Let it cool",
        fault_type: 5,
        display_level: {},
      },
    ],
  })!.faults;
  expect(first).toMatchObject({ name: "A", detail: "Hot", message: "", isRecoverable: false, isReportRequired: true });
  expect(second).toMatchObject({ name: "F2", type: "", level: "WARNING", detail: "Let it cool", isRecoverable: true });
});

test.each([
  ["value", { value: 3 }, false],
  ["level", { display_level: "FATAL" }, false],
  ["detail", { detail: "Still hot" }, true],
])("whether a report counts as the same if the %s of a fault has changed", (_, change, isSame) => {
  const before = notice({ active_faults: [fault], most_severe: fault })!;
  const after = notice({ active_faults: [{ ...fault, ...change }], most_severe: { name: "B" } })!;
  expect(after.signature === before.signature).toBe(isSame);
});
