import { expect, test } from "vitest";

import { type ActionKind, actions, type ActionSettings } from "./actions";
import { parseToDate, textOfDate } from "./wallClock";

const open = { duration: "1.5", durationUnit: "秒", voice: "沉稳男生", wakeWord: "你好佩可", features: [] };

const through = <Kind extends ActionKind>(kind: Kind, config: ActionSettings[Kind]) =>
  expect(actions[kind].configIn(actions[kind].detailsOf(config))).toEqual(config);

test("settings can be read back from the details of their card", () => {
  through("move", { speed: "0.5 m/s", direction: "向右", distance: "2.5" });
  through("turn", { speed: "1 rad/s", direction: "向左转", angle: "31°" });
  through("custom_voice", { text: "", voice: "沉稳男生" });
  through("dialogue", open);
  through("dialogue", { ...open, features: ["dialectRecognition"] });
});

test.each<["date" | "time", string, string?]>([
  ["date", "2026-04-31", "2026-05-01"],
  ["date", "2026-13-01", "2027-01-01"],
  ["date", "2026-00-07"],
  ["date", "soon"],
  ["time", "9:5", "09:05"],
  ["time", "12:30:45", "12:30"],
  ["time", ":", "00:00"],
  ["time", "9"],
])("a %s picker with the value %j opens at %s, or else now", (mode, value, start = textOfDate(mode, new Date())) => {
  expect(textOfDate(mode, parseToDate(mode, value))).toBe(start);
});
