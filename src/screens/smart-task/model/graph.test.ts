import { afterEach, expect, test, vi } from "vitest";

import { graphToWorkflowBranchConfigs, graphToWorkflowData, workflowDataToGraph } from "./graph";
import {
  buildManualBranchDetails,
  buildTimedBranchDetails,
  parseTimedConfig,
  triggersWithSettings,
  triggerCard,
} from "./triggers";
import { moveAction, turnAction } from "./walks";
import { type ActionCard, type WorkflowData } from "./workflow";

const action = (id: string, type: string, details: string[] = [], params?: Record<string, unknown>): ActionCard => ({
  id,
  type,
  title: "",
  details,
  iconBg: "#1AC49F",
  params,
});
const task = (kind: string, ...branches: ActionCard[][]): WorkflowData => ({
  id: "",
  name: "Tour",
  trigger: triggerCard(kind, "t"),
  branches: branches.map((actions, i) => ({ id: `b${i}`, label: "", triggerDetails: [], actions })),
});

const three = ["正常", "后退", "3米"];
const manual = { method: "控制台触发" };

test("the actions of all branches become one chain, without those that the robot does not support", () => {
  const disco = { rc_mapping: "disco", display_name: "Disco", duration: "01:48" };
  const workflow = task(
    "manual",
    [action("a", "move", three), action("x", "custom_voice"), action("b", "dance_run", [], disco)],
    [action("c", "turn", ["快速", "向右转", "90°"])],
  );
  // A branch also keeps the settings of its previous kind of trigger.
  const graph = workflowDataToGraph(workflow, { manualConfig: manual, timedConfig: timed });
  expect(graph).toEqual({
    version: 1,
    name: "Tour",
    active: true,
    nodes: [
      {
        id: "start",
        type: "start",
        position: { x: 100, y: 160 },
        params: {
          enabled: "0",
          run_at: "09:00",
          repeat: "daily",
          ui_trigger_type: "manual",
          ui_trigger_config: manual,
        },
      },
      {
        id: "a",
        type: "walk",
        position: { x: 280, y: 160 },
        params: { x: -0.5, y: 0, yaw: 0, duration: 6, rate_hz: 10, speed_label: "正常" },
      },
      { id: "b", type: "dance_run", position: { x: 460, y: 160 }, params: disco },
      {
        id: "c",
        type: "walk",
        position: { x: 640, y: 160 },
        params: { x: 0, y: 0, yaw: -1, duration: 1.571, rate_hz: 10, speed_label: "快速" },
      },
    ],
    edges: [
      { source: "start", target: "a", kind: "flow" },
      { source: "a", target: "b", kind: "flow" },
      { source: "b", target: "c", kind: "flow" },
    ],
  });

  const read = graphToWorkflowData(graph);
  expect(read).toMatchObject({
    id: "Tour",
    trigger: { title: "手动触发" },
    branches: [{ triggerDetails: ["控制台触发"] }],
  });
  expect(read.branches[0]!.actions.map(({ id, type, details }) => [id, type, ...details])).toEqual([
    ["a", "move", ...three],
    ["b", "dance_run", "Disco", "01:48"],
    ["c", "turn", "快速", "向右转", "90°"],
  ]);
  expect(graphToWorkflowBranchConfigs(graph, read)).toEqual({
    branchTimedConfigs: {},
    branchManualConfigs: { start_branch: manual },
  });
});

test.each([
  [moveAction.node.paramsOf(["", "前进", "abc"]), 1],
  [moveAction.node.paramsOf(["", "前进", "-2米"]), 1],
  [moveAction.node.paramsOf(["", "前进", "0米"]), 1],
  [turnAction.node.paramsOf(["", "向左转", "-90°"]), 0.524],
  [turnAction.node.paramsOf(["", "向左转"]), 0.524],
])("an invalid distance or angle is replaced by the default", ({ duration }, seconds) => {
  expect(duration).toBe(seconds);
});

const timed = { mode: "单日触发", date: "2026-05-20", time: "08:30" } as const;
test.each([
  [timed, { enabled: "1", run_at: "08:30", repeat: "once", ui_trigger_config: timed }],
  [{ ...timed, mode: "重复触发" } as const, { enabled: "1", repeat: "daily" }],
  [undefined, { enabled: "0", run_at: "09:00", repeat: "daily", ui_trigger_type: "timed" }],
])("a schedule is written in the robot's form, together with the app's settings", (timedConfig, params) => {
  const graph = workflowDataToGraph(task("timed", [action("a", "move", three)]), { timedConfig });
  expect(graph.nodes[0]!.params).toMatchObject(params);
  const [config] = Object.values(graphToWorkflowBranchConfigs(graph, graphToWorkflowData(graph)).branchTimedConfigs);
  expect(config).toMatchObject(timedConfig ?? { mode: "重复触发", frequency: "自定义", time: "09:00" });
});

test.each([
  [
    buildTimedBranchDetails({
      ...timed,
      mode: "重复触发",
      frequency: "自定义",
      weekdays: [5, 1, 3],
      endDate: "2026-06-01",
    }),
    ["重复触发", "自定义", "每周一、三、五", "2026-06-01结束", "08:30"],
  ],
  [buildTimedBranchDetails({ ...timed, time: "" }), ["单日触发", "2026-05-20"]],
  [
    buildManualBranchDetails({ method: "手柄按钮触发", key: "A键", frequency: "长按" }),
    ["手柄按钮触发", "A键", "长按"],
  ],
  [buildManualBranchDetails({ method: "控制台触发", key: "A键" }), ["控制台触发"]],
])("the head of a branch shows its settings", (details, expected) => {
  expect(details).toEqual(expected);
});

afterEach(() => void vi.useRealTimers());
test.each([
  ["11:59", "2026-12-31"],
  ["12:00", "2027-01-01"],
])("a new schedule is never in the past: at %s, it is set to noon on %s", (now, date) => {
  vi.useFakeTimers({ now: new Date(`2026-12-31T${now}`) });
  expect(triggersWithSettings.timed.defaults()).toEqual({ mode: "单日触发", date, time: "12:00" });
});

test("settings without a time get the time of the robot's schedule", () => {
  const config = { mode: "单日触发", date: "2026-05-20", time: "" };
  expect(parseTimedConfig({ run_at: "10:30", ui_trigger_config: config })).toMatchObject({ ...config, time: "10:30" });
});

const node = (id: string, type = "walk", params: unknown = { x: 1, duration: 1 }) => ({ id, type, params });
const flow = (source: string, target: string, kind?: string) => ({ source, target, kind });
/**
 * Each row has the edges of a graph, and the expected order of its actions. Node "w" is always left out, because the
 * app does not know its type.
 */
test.each<[string, object, string[]]>([
  ["a cycle ends the chain", { edges: [flow("start", "b"), flow("b", "a"), flow("a", "b")] }, ["b", "a", "c"]],
  ["after a fork, the other branch follows", { edges: [flow("start", "c"), flow("start", "a")] }, ["c", "a", "b"]],
  ["edges of other kinds are ignored", { edges: [flow("start", "c", "data"), null] }, ["a", "b", "c"]],
  ["missing nodes are skipped", { edges: [flow("start", "gone"), flow("gone", "b")] }, ["b", "a", "c"]],
  ["without edges, the nodes keep their order", {}, ["a", "b", "c"]],
])("%s", (_, rest, ids) => {
  const graph = { nodes: [node("start", "start"), node("a"), null, node("b"), node("w", "wait"), node("c")], ...rest };
  expect(graphToWorkflowData(graph).branches[0]!.actions.map(({ id }) => id)).toEqual(ids);
});

test.each([
  [["0.3 m/s", "前进", "6米"], { x: 0.3, duration: 20 }],
  [["1 m/s", "后退", "3米"], { x: -0.5, duration: 6 }],
])("a walk from elsewhere has the speed on its card, but is never faster than the app's own: %j", (details, params) => {
  expect(moveAction.node.paramsOf(details)).toMatchObject(params);
});

test.each<[unknown, string, string[][]]>([
  [undefined, "手动触发", []],
  [{ nodes: "none", edges: 3, name: {} }, "手动触发", []],
  [
    { nodes: [node("start", "start", { ui_trigger_type: "voice" }), node("a", "walk", null)] },
    "语音触发",
    [["0 m/s", "前进", "0米"]],
  ],
  [{ nodes: [node("a", "dance_run", { rc_mapping: "disco" })] }, "手动触发", [["disco"]]],
  [
    {
      nodes: [node("a", "choreography_run", { source_material: { video: [{ displayLabel: "Wave" }] }, duration: {} })],
    },
    "手动触发",
    [["Wave"]],
  ],
  [
    {
      nodes: [
        node("start", "start", { enabled: "1", ui_trigger_config: '{"mode":"重复触发"}' }),
        node("a", "walk", { yaw: 1, duration: 0.524 }),
      ],
    },
    "定时触发",
    [["1 rad/s", "向左转", "30°"]],
  ],
])("a graph with missing or invalid parts is read as far as possible", (graph, title, details) => {
  const { name, trigger, branches } = graphToWorkflowData(graph, "Tour");
  expect([name, trigger!.title]).toEqual(["Tour", title]);
  expect(branches.flatMap(({ actions }) => actions.map((card) => card.details))).toEqual(details);
});
