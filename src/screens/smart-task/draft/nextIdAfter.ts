import type { WorkflowData } from "../model/workflow";

export const FIRST_ID = 100;

/** Higher than all numeric ids of the task: the cards of the robot's tasks have ids of their own. */
export function nextIdAfter({ trigger, branches }: WorkflowData) {
  const ids = [trigger?.id ?? "", ...branches.flatMap(({ id, actions }) => [id, ...actions.map((card) => card.id)])];
  return Math.max(FIRST_ID, ...ids.map((id) => parseInt(id, 10) + 1 || 0));
}
