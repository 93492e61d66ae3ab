import { expect, test } from "vitest";

import { formatDateOnly, formatDateTime, formatUsageDuration } from "./dates";

const midnight = Date.UTC(2026, 4, 9);

test.each([
  [midnight, "UTC", "2026-05-09 00:00:00", "2026-05-09"],
  [midnight, "Asia/Shanghai", "2026-05-09 08:00:00", "2026-05-09"],
  ["2026-05-09T03:04:05Z", "America/New_York", "2026-05-08 23:04:05", "2026-05-08"],
  [0, "UTC", "", "--"],
  [undefined, "UTC", "", "--"],
  ["", "UTC", "", "--"],
  [" 2026-05-09 at noon ", "UTC", " 2026-05-09 at noon ", "2026-05-09"],
  [" soon ", "UTC", " soon ", "soon"],
])("%o in %s", (time, timeZone, dateTime, dateOnly) => {
  expect(formatDateTime(time, { timeZone })).toBe(dateTime);
  expect(formatDateOnly(time, { timeZone })).toBe(dateOnly);
});

test.each([
  [3725, "01时 02分 05秒"],
  [86_400, "1天 00秒"],
  ["90.9", "01分 30秒"],
  [0, "00秒"],
  [-5, "00秒"],
  ["", "—"],
  [null, "—"],
  ["long", "long"],
])("%o seconds last %s", (duration, text) => {
  expect(formatUsageDuration(duration)).toBe(text);
});

test("a caller can name the units of a duration itself", () => {
  const formatUnit = (unit: string, count: number, text: string) => `${text} ${unit}${count === 1 ? "" : "s"}`;
  expect(formatUsageDuration(86_460, { formatUnit })).toBe("1 day 01 minute 00 seconds");
});
