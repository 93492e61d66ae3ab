import { ownerNow } from "@/content/ownerNow";
import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import { isRecord } from "@/core/fromOutside";

import type { ActionCard, WorkflowData } from "../model/workflow";

function actionNamesOf({ type, params }: ActionCard) {
  const material = type === "choreography_run" ? params?.source_material : undefined;
  return isRecord(material) && Array.isArray(material.actionNames) ? material.actionNames.map(String) : [];
}

/** Choreographies borrow motions from the user's imitations: the robot needs their files before it runs the task. */
export async function syncWorkflowChoreographyActions({ branches }: WorkflowData, { signal }: { signal: AbortSignal }) {
  const names = branches.flatMap(({ actions }) => actions.flatMap(actionNamesOf));
  const { robotType, userId } = ownerNow();
  if (userId && names.length > 0) await copyImitations(robotType, userId, names, { signal });
}
