import { beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { i18n } from "@/texts";

import { graphToWorkflowData } from "../model/graph";
import { actionCard } from "../model/actions";
import type { TriggerSettings } from "../model/triggers";
import { readDraft } from "./readDraft";
import { useWorkflowStore } from "./useWorkflowStore";

const store = () => useWorkflowStore.getState();
const branches = () => store().workflow.branches;
const manual = { method: "控制台触发" };
const weekly = { mode: "单日触发", date: "2026-05-20", time: "12:00" } as const;
const walk = actionCard("move", { speed: "缓慢", direction: "前进", distance: "3" });

beforeEach(() => store().discard());

test("saving the first trigger adds the first branch, and every card gets its own id", () => {
  store().saveTrigger("manual", manual);
  store().addBranch();
  expect(branches().map(({ id, label, triggerDetails }) => [id, label, triggerDetails])).toEqual([
    ["100", "分支1", ["控制台触发"]],
    ["102", "分支2", ["单日触发"]],
  ]);
  expect(store().workflow.trigger).toMatchObject({ id: "101", title: "手动触发" });
  expect(store().branchManualConfigs).toEqual({ "100": manual });
});

test("settings that are saved for one branch change the kind of the trigger, but not the other branches", () => {
  store().saveTrigger("manual", manual);
  store().addBranch();
  store().saveTrigger("timed", weekly, "102");
  expect(branches().map(({ triggerDetails }) => triggerDetails)).toEqual([
    ["控制台触发"],
    ["单日触发", "2026-05-20", "12:00"],
  ]);
  expect(store().workflow.trigger).toMatchObject({ id: "101", title: "定时触发" });
  expect(store().branchManualConfigs).toEqual({ "100": manual });
  expect(store().branchTimedConfigs).toEqual({ "102": weekly });
});

const day = { date: "2026-05-20", time: "12:00" };
test.each<[TriggerSettings["timed"], object]>([
  [
    { mode: "单日触发", ...day, weekdays: [1], endDate: "2026-06-01" },
    { mode: "单日触发", ...day },
  ],
  [
    { mode: "重复触发", ...day },
    { mode: "重复触发", ...day, frequency: "自定义", weekdays: [], endDate: day.date },
  ],
])("only the settings that matter for the schedule are stored: %j", (config, kept) => {
  store().saveTrigger("timed", config);
  expect(store().branchTimedConfigs).toEqual({ "100": kept });
});

test.each<[TriggerSettings["manual"], object]>([
  [{ method: "控制台触发", key: "A键", frequency: "长按" }, manual],
  [{ method: "手柄按钮触发" }, { method: "手柄按钮触发", key: "自定义", frequency: "点击1次" }],
])("only the settings that matter for a manual trigger are stored: %j", (config, kept) => {
  store().saveTrigger("manual", config);
  expect(store().branchManualConfigs).toEqual({ "100": kept });
});

test("actions are inserted at their index or at the end, with ids above those of the robot's cards", () => {
  const nodes = [
    { id: "start", type: "start" },
    { id: "250", type: "walk", params: { x: 1, duration: 2 } },
  ];
  store().setWorkflow(graphToWorkflowData({ nodes }, "Old"));
  const branchId = branches()[0]!.id;
  store().putAction({ branchId, index: 0 }, walk);
  store().putAction({ branchId, index: 9 }, walk);
  expect(branches()[0]!.actions.map(({ id }) => id)).toEqual(["251", "250", "252"]);
  store().putAction({ branchId, actionId: "250" }, { ...walk, type: "turn" });
  store().deleteAction({ branchId, actionId: "251" });
  expect(branches()[0]!.actions.map(({ id, type }) => [id, type])).toEqual([
    ["250", "turn"],
    ["252", "move"],
  ]);
});

test("a new draft is named after the date, in the current language", async () => {
  vi.useFakeTimers({ now: new Date("2026-05-20T12:00:00Z"), toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  await i18n.changeLanguage("zh");
  store().discard();
  expect(store().workflow.name).toBe("未命名任务20260520");
});

test.each([
  [{}, {}],
  [{ workflow: "lost" }, {}],
  [
    {
      workflow: { name: 7, trigger: null, branches: [{ id: "100", actions: [null, { id: "101", details: "x" }] }] },
      branchTimedConfigs: { "100": { time: [5], weekdays: "all" }, "101": null },
    },
    {
      workflow: {
        name: "",
        branches: [{ id: "100", label: "", triggerDetails: [], actions: [{ id: "101", details: [] }] }],
      },
      branchTimedConfigs: { "100": { mode: "单日触发", time: "09:00" } },
      nextId: 102,
    },
  ],
])("a damaged draft is read as far as possible: %j", (stored, draft) => {
  expect(readDraft(stored)).toMatchObject(draft);
});

test("a draft survives a restart with the settings of its branches", () => {
  store().saveTrigger("manual", manual);
  store().putAction({ branchId: "100" }, walk);
  const { workflow, branchManualConfigs, nextId } = store();
  expect(readDraft(JSON.parse(JSON.stringify(store())))).toMatchObject({ workflow, branchManualConfigs, nextId });
});
