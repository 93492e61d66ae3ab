import { isRecord, recordsOf } from "@/core/fromOutside";

import { cardOfNode, isExecutableAction, nodeOf } from "./actions";
import {
  buildManualBranchDetails,
  buildTimedBranchDetails,
  DEFAULT_TIME,
  kindOfStart,
  kindOfTitle,
  type ManualTriggerConfig,
  paramStr,
  parseManualConfig,
  parseTimedConfig,
  type TimedTriggerConfig,
  triggerCard,
} from "./triggers";
import {
  ACTION_COLOR,
  type ActionCard,
  isMaterial,
  type MaterialType,
  materialTitles,
  type WorkflowData,
} from "./workflow";

type Params = Record<string, unknown>;
type Node = { id: string; type: string; position: { x: number; y: number }; params: Params };
type Edge = { source: string; target: string; kind: "flow" };

/** A smart task as the robot validates, runs and keeps it: one chain of nodes behind the start. */
export type WorkflowGraph = { version: 1; name: string; active: boolean; nodes: Node[]; edges: Edge[] };

type WriteOptions = { active?: boolean; timedConfig?: TimedTriggerConfig; manualConfig?: ManualTriggerConfig };

const START = "start";
const placeOf = (step: number) => ({ x: 100 + step * 180, y: 160 });

export function workflowDataToGraph(workflow: WorkflowData, options: WriteOptions = {}): WorkflowGraph {
  const actions = workflow.branches.flatMap((branch) => branch.actions).filter(isExecutableAction);
  const start = { id: START, type: START, position: placeOf(0), params: startParams(workflow, options) };
  const steps = actions.map((action, i): Node => {
    const { type, params } = nodeOf(action);
    return { id: action.id, type, position: placeOf(i + 1), params };
  });
  const nodes = [start, ...steps];
  return {
    version: 1,
    name: workflow.name,
    active: options.active ?? true,
    nodes,
    edges: steps.map(({ id }, i) => ({ source: nodes[i]!.id, target: id, kind: "flow" })),
  };
}

/** The robot's own schedule knows only a time of day; the settings as the app holds them travel beside it. */
function startParams({ trigger }: WorkflowData, { timedConfig, manualConfig }: WriteOptions): Params {
  const kind = kindOfTitle(trigger?.title);
  const schedule = kind === "timed" ? timedConfig : undefined;
  const config = kind === "timed" ? timedConfig : manualConfig;
  return {
    enabled: schedule ? "1" : "0",
    run_at: schedule?.time?.trim() || DEFAULT_TIME,
    repeat: schedule?.mode === "单日触发" ? "once" : "daily",
    ui_trigger_type: kind,
    ...(config && { ui_trigger_config: config }),
  };
}

type StoredNode = { id: string; type: string; params: Params };

/** Graphs come from any version of the app, or from elsewhere: they are read as far as they go. */
function nodesOf(graph: unknown): StoredNode[] {
  return recordsOf(isRecord(graph) && graph.nodes).map(({ id, type, params }) => ({
    id: paramStr(id),
    type: paramStr(type),
    params: isRecord(params) ? params : {},
  }));
}

const startParamsOf = (graph: unknown) => nodesOf(graph).find(({ type }) => type === START)?.params ?? {};

/** Along the edges from the start on; what cannot be reached that way follows in its own order. */
function orderNodesFromStart(graph: unknown) {
  const nodes = nodesOf(graph);
  const next = new Map<string, string>();
  for (const { source, target, kind } of recordsOf(isRecord(graph) && graph.edges)) {
    if ((kind ?? "flow") === "flow" && !next.has(paramStr(source))) next.set(paramStr(source), paramStr(target));
  }
  const chain = new Set([START]);
  for (let id = next.get(START); id !== undefined && !chain.has(id); id = next.get(id)) chain.add(id);
  const met = [...chain].flatMap((id) => nodes.find((node) => node.id === id) ?? []);
  return [...met, ...nodes.filter((node) => !met.includes(node))].filter(({ id }) => id !== START);
}

function actionOf({ id, type, params }: StoredNode): ActionCard | undefined {
  if (!isMaterial(type)) return cardOfNode(id, type, params);
  const name = paramStr(params.display_name) || legacyMaterialName(type, params);
  const details = [name, paramStr(params.duration)].filter(Boolean);
  return { id, type, title: materialTitles[type], details, iconBg: ACTION_COLOR, params };
}

/** Earlier versions of the app saved works without their names. */
function legacyMaterialName(type: MaterialType, params: Params) {
  if (type === "choreography_run") {
    const material = isRecord(params.source_material) ? params.source_material : {};
    return paramStr(recordsOf(material.video)[0]?.displayLabel);
  }
  const fields = {
    action_run: "name",
    dance_run: "rc_mapping",
    video_imitation_run: "work_name",
    teaching_run: "filename",
  } as const;
  return paramStr(params[fields[type]]);
}

export function graphToWorkflowData(graph: unknown, fallbackName = "mission"): WorkflowData {
  const start = startParamsOf(graph);
  const kind = kindOfStart(start);
  const trigger = triggerCard(kind, `${START}_trigger`);
  const settings =
    kind === "timed"
      ? buildTimedBranchDetails(parseTimedConfig(start))
      : kind === "manual"
        ? buildManualBranchDetails(parseManualConfig(start))
        : trigger.details;
  const actions = orderNodesFromStart(graph).flatMap((node) => actionOf(node) ?? []);
  const branch = { id: `${START}_branch`, label: "分支1", triggerDetails: settings, actions };
  const name = (isRecord(graph) && paramStr(graph.name)) || fallbackName;
  return { id: name, name, trigger, branches: actions.length > 0 ? [branch] : [] };
}

/** The settings of a loaded task, for its one branch. */
export function graphToWorkflowBranchConfigs(graph: unknown, { branches: [branch] }: WorkflowData) {
  const branchTimedConfigs: Record<string, TimedTriggerConfig> = {};
  const branchManualConfigs: Record<string, ManualTriggerConfig> = {};
  const start = startParamsOf(graph);
  const kind = kindOfStart(start);
  if (branch && kind === "timed") branchTimedConfigs[branch.id] = parseTimedConfig(start);
  if (branch && kind === "manual") branchManualConfigs[branch.id] = parseManualConfig(start);
  return { branchTimedConfigs, branchManualConfigs };
}
