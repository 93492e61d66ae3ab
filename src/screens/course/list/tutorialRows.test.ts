import { expect, test } from "vitest";

import { readTutorial } from "../TutorialRecord";
import { formatDurationSec } from "./formatDurationSec";
import { itemProductLine, filterTutorials, splitSearchTitleSegments } from "./tutorialRows";

test.each([
  [{ robot_type: "hu_q72_01 " }, "zefra"],
  [{ robot_type: "HU_X99_01", display_name: "Zefra" }, "pemko"],
  [{ display_name: "My ZEFRA" }, "zefra"],
  [{ robot_type: " ", tutorial_name: "for-zefra" }, "zefra"],
  [{ display_name: "Hello" }, "pemko"],
])("%j belongs to the product line %s", (record, line) => {
  expect(itemProductLine(readTutorial(record)!)).toBe(line);
});

test("the newest tutorials come first, those without a date last; a blank title is replaced by the name", () => {
  const tutorials = [
    { tutorial_name: "none" },
    { tutorial_name: "old", updated_at: "2026-01-31T23:00:00Z" },
    { tutorial_name: "odd", updated_at: "Jan 5, 2027" },
    { tutorial_name: "new", display_name: " ", updated_at: "2026-02-01T00:30:00+01:00" },
    { tutorial_name: "other", robot_type: "HU_Q73_01" },
  ].map((record) => readTutorial(record)!);
  const names = (search: string) =>
    filterTutorials(tutorials, "pemko", search).map(({ tutorial_name }) => tutorial_name);
  expect(names(" ")).toEqual(["new", "old", "none", "odd"]);
  expect(names(" NE ")).toEqual(["new", "none"]);
});

test.each([
  ["Abcab", "ab", ["<Ab>", "c", "<ab>"]],
  ["aaa", " a a", ["aaa"]],
  ["aaa", "aa", ["<aa>", "a"]],
  ["Feet (both)", "(", ["Feet ", "<(>", "both)"]],
  ["Feet", " ", ["Feet"]],
  ["", "a", []],
])("in %j, the search text %j is highlighted", (title, search, expected) => {
  const pieces = splitSearchTitleSegments(title, search);
  expect(pieces.map(({ text, isHighlighted }) => (isHighlighted ? `<${text}>` : text))).toEqual(expected);
});

test.each([
  [3725, "62:05"],
  [59.9, "00:59"],
  [0, "00:00"],
  [-3, "00:00"],
  ["65", "00:00"],
])("%j seconds are shown as %s", (seconds, text) => {
  expect(formatDurationSec(seconds)).toBe(text);
});
