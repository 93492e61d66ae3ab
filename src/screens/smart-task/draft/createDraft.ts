import type { TriggerSettings } from "../model/triggers";
import type { WorkflowData } from "../model/workflow";

/** The trigger settings of each branch, by its id. Settings are kept when the user changes the kind of trigger. */
export type TriggerConfigs = {
  branchTimedConfigs: Record<string, TriggerSettings["timed"]>;
  branchManualConfigs: Record<string, TriggerSettings["manual"]>;
};

/** A smart task that the user is editing. */
export type Draft = TriggerConfigs & {
  workflow: WorkflowData;
  /**
   * The id of the next card. It is higher than the ids of all existing cards, some of which may come from the robot.
   */
  nextId: number;
};

const FIRST_ID = 100;

export function createDraft(workflow: WorkflowData, configs: Partial<TriggerConfigs> = {}): Draft {
  const { trigger, branches } = workflow;
  const ids = [trigger?.id ?? "", ...branches.flatMap(({ id, actions }) => [id, ...actions.map((card) => card.id)])];
  return {
    workflow,
    branchTimedConfigs: {},
    branchManualConfigs: {},
    ...configs,
    nextId: Math.max(FIRST_ID, ...ids.map((id) => parseInt(id, 10) + 1 || 0)),
  };
}
