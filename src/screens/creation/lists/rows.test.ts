import { expect, test } from "vitest";

import { taskRow, teachingRows } from "./rows";

test("teachings are read from flat and from nested rows; without a name, the place is the key, and there are no actions", () => {
  const rows = teachingRows([
    { teaching_name: "old", display_name: "Old", last_modified: "2026-12-01T10:00:00Z" },
    { last_modified: "2026-12-30T10:00:00Z" },
    { item: { teaching_name: "new", last_modified: "2026-12-24T10:00:00Z" }, files: {} },
    { teaching_name: " ", display_name: { en: "Odd" } },
  ]);
  expect(rows.map(({ key, name, title, modified }) => [key, name, title, modified])).toEqual([
    ["0", "", "", "2026-12-30T10:00:00Z"],
    ["manual_teach new", "new", "new", "2026-12-24T10:00:00Z"],
    ["manual_teach old", "old", "Old", "2026-12-01T10:00:00Z"],
    ["3", "", "", ""],
  ]);
});

test("a task whose name is a number does not get the key of a nameless one", () => {
  const keys = [
    taskRow({ name: "1", active: true, modified: 0 }, 0),
    taskRow({ name: "", active: true, modified: 0 }, 1),
  ];
  expect(new Set(keys.map(({ key }) => key)).size).toBe(2);
});
