import { workflowDataToGraph } from "../model/graph";
import type { Draft } from "./createDraft";

/** The robot supports only one trigger, so only the trigger settings of the first branch are used. */
export function draftToGraph({ workflow, branchTimedConfigs, branchManualConfigs }: Draft, active = true) {
  const first = workflow.branches[0]?.id ?? "";
  return workflowDataToGraph(workflow, {
    active,
    timedConfig: branchTimedConfigs[first],
    manualConfig: branchManualConfigs[first],
  });
}
