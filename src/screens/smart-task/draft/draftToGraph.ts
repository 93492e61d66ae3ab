import { workflowDataToGraph } from "../model/graph";
import type { Draft } from "./useWorkflowStore";

/** The robot knows one trigger: the first branch's. */
export function draftToGraph({ workflow, branchTimedConfigs, branchManualConfigs }: Draft, active: boolean) {
  const first = workflow.branches[0]?.id ?? "";
  return workflowDataToGraph(workflow, {
    active,
    timedConfig: branchTimedConfigs[first],
    manualConfig: branchManualConfigs[first],
  });
}
