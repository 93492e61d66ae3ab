import { isRecord, recordsOf } from "@/core/fromOutside";

import { cardOfNode, isExecutableAction, nodeOf } from "./actions";
import { type Params, paramStr } from "./params";
import {
  buildManualBranchDetails,
  buildTimedBranchDetails,
  DEFAULT_TIME,
  triggerKindIn,
  triggerKindOf,
  type ManualTriggerConfig,
  ONCE,
  parseManualConfig,
  parseTimedConfig,
  type TimedTriggerConfig,
  triggerCard,
} from "./triggers";
import { branchLabel, type TriggerCard, type WorkflowData } from "./workflow";

type Node = { id: string; type: string; position: { x: number; y: number }; params: Params };
type Edge = { source: string; target: string; kind: "flow" };

/** A smart task in the robot's form: a start node, followed by a single chain of nodes. */
export type WorkflowGraph = { version: 1; name: string; active: boolean; nodes: Node[]; edges: Edge[] };

type WriteOptions = { active?: boolean; timedConfig?: TimedTriggerConfig; manualConfig?: ManualTriggerConfig };

const START = "start";
const placeOf = (step: number) => ({ x: 100 + step * 180, y: 160 });

export function workflowDataToGraph(workflow: WorkflowData, options: WriteOptions = {}): WorkflowGraph {
  const actions = workflow.branches.flatMap((branch) => branch.actions).filter(isExecutableAction);
  const start = { id: START, type: START, position: placeOf(0), params: buildStartParams(workflow.trigger, options) };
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

/** The robot's schedule has no dates and no weekdays. So the app's full settings are saved next to the schedule. */
function buildStartParams(trigger: TriggerCard | null, { timedConfig, manualConfig }: WriteOptions): Params {
  const kind = triggerKindOf(trigger?.title) ?? "manual";
  const schedule = kind === "timed" ? timedConfig : undefined;
  const config = kind === "timed" ? timedConfig : manualConfig;
  return {
    enabled: schedule ? "1" : "0",
    run_at: schedule?.time?.trim() || DEFAULT_TIME,
    repeat: schedule?.mode === ONCE ? "once" : "daily",
    ui_trigger_type: kind,
    ...(config && { ui_trigger_config: config }),
  };
}

type StoredNode = { id: string; type: string; params: Params };

/** Graphs can come from any version of the app, or from elsewhere. Invalid parts are left out. */
function nodesOf(graph: unknown): StoredNode[] {
  return recordsOf(isRecord(graph) && graph.nodes).map(({ id, type, params }) => ({
    id: paramStr(id),
    type: paramStr(type),
    params: isRecord(params) ? params : {},
  }));
}

const readStartParams = (graph: unknown) => nodesOf(graph).find(({ type }) => type === START)?.params ?? {};

/** Follows the edges from the start node. Nodes that can't be reached come last, in their original order. */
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

export function graphToWorkflowData(graph: unknown, fallbackName = "mission"): WorkflowData {
  const start = readStartParams(graph);
  const trigger = triggerCard(triggerKindIn(start), `${START}_trigger`);
  const actions = orderNodesFromStart(graph).flatMap(({ id, type, params }) => {
    const card = cardOfNode(type, params);
    return card ? [{ id, ...card }] : [];
  });
  const triggerDetails = detailsOfStart(start) ?? trigger.details;
  const branch = { id: `${START}_branch`, label: branchLabel(1), triggerDetails, actions };
  const name = (isRecord(graph) && paramStr(graph.name)) || fallbackName;
  return { id: name, name, trigger, branches: actions.length > 0 ? [branch] : [] };
}

function detailsOfStart(start: Params) {
  const kind = triggerKindIn(start);
  if (kind === "timed") return buildTimedBranchDetails(parseTimedConfig(start));
  if (kind === "manual") return buildManualBranchDetails(parseManualConfig(start));
  return undefined;
}

/** The trigger settings of a loaded task, for its only branch. */
export function graphToWorkflowBranchConfigs(graph: unknown, { branches }: WorkflowData) {
  const start = readStartParams(graph);
  const kind = triggerKindIn(start);
  const forEach = <Config>(config: Config) => Object.fromEntries(branches.map(({ id }) => [id, config]));
  return {
    branchTimedConfigs: kind === "timed" ? forEach(parseTimedConfig(start)) : {},
    branchManualConfigs: kind === "manual" ? forEach(parseManualConfig(start)) : {},
  };
}
