import { expect, test } from "vitest";

import { moveCard, moveOf, turnCard, turnOf } from "./settings";
import { dialogueCard, dialogueOf, voiceCard, voiceOf } from "./speech";
import { parseToDate, textOfDate } from "./wallClock";

const silent = {
  continuousCommand: false,
  dialectRecognition: false,
  childVoiceRecognition: false,
  multimodalInteraction: false,
};
const id = "100";

test("a card gives back the settings that it was made of", () => {
  const move = { speed: "", direction: "向右", distance: "2.5" };
  expect(moveOf({ id, ...moveCard(move) })).toEqual(move);
  const turn = { speed: "1 rad/s", direction: "向左转", angle: "31" };
  expect(turnOf({ id, ...turnCard(turn) })).toEqual(turn);
  const voice = { method: "文案输入", text: "", voice: "沉稳男生" };
  expect(voiceOf({ id, ...voiceCard(voice) })).toEqual(voice);
  const dialogue = { duration: "30", durationUnit: "秒", voice: "沉稳男生", wakeWord: "你好佩可", ...silent };
  expect(dialogueOf({ id, ...dialogueCard(dialogue) })).toEqual(dialogue);
  const open = { ...dialogue, dialectRecognition: true };
  expect(dialogueOf({ id, ...dialogueCard(open) })).toEqual(open);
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
])("a picker for the %s %s begins at %s, or else now", (mode, value, start = textOfDate(mode, new Date())) => {
  expect(textOfDate(mode, parseToDate(mode, value))).toBe(start);
});
