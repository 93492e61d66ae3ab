import { expect, test } from "vitest";

import type { WorkSource } from "@/content/works/WorkItem";
import { useRobotStore } from "@/robot-link";

import { questionAbout } from "./questionAbout";

test.each<[string, WorkSource, string, string]>([
  ["", "official_action", "", "battery"],
  ["10", "official_action", "", "battery"],
  ["11", "official_action", "", "run"],
  ["11", "manual_teach", "", "run"],
  ["29", "official", "hard", "battery"],
  ["30", "official", "hard", "risk"],
  ["29", "choreography", "", "battery"],
  ["29.5", "video_imitation", "", "battery"],
  ["30", "video_imitation", "", "run"],
  ["unknown", "official", "", "run"],
])("with a battery of %j, %s (%j) leads to the question about the %s", (battery, source, difficulty, about) => {
  useRobotStore.getState().report({ battery });
  expect(questionAbout({ key: "", id: "", name: "", duration: "", source, difficulty })).toBe(about);
});
