import { expect, test, vi } from "vitest";

import type { WorkSource } from "@/content/works/WorkItem";
import { useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";

import { mayPerform } from "./mayPerform";

const [low, run] = ["Low Battery", "Send to the robot?"];
test.each<[battery: string, WorkSource, difficulty: string, asked: string | undefined, answer: string | boolean]>([
  ["", "official_action", "", low, false],
  ["10", "official_action", "", low, false],
  ["11", "official_action", "", run, true],
  ["11", "manual_teach", "", run, true],
  ["29", "official", "hard", low, false],
  ["30", "official", "hard", undefined, "at risk"],
  ["29", "choreography", "", low, false],
  ["29.5", "video_imitation", "", low, false],
  ["30", "video_imitation", "", run, true],
  ["unknown", "official", "", run, true],
])("with a battery of %j, %s (%j) leads to %j, and agreeing returns %j", async (battery, source, ...rest) => {
  const [difficulty, asked, answer] = rest;
  useRobotStore.getState().setIsConnected(true);
  useRobotStore.getState().report({ battery });
  const titles: unknown[] = [];
  const agree = async ({ title }: { title?: string }) => !!titles.push(title);
  const work = { key: "", id: "", name: "", duration: "", source, difficulty };
  expect([await mayPerform(agree, work), titles]).toEqual([answer, asked ? [asked] : []]);
});

test("without a connected robot, the user is not told to charge it", async () => {
  useRobotStore.getState().setIsConnected(false);
  const ask = vi.fn();
  expect(await mayPerform(ask, { key: "", id: "", name: "", duration: "", source: "official" })).toBe(false);
  expect(ask).not.toHaveBeenCalled();
  expect(useToastStore.getState().toast?.title).toBe("Robot is not connected");
});
