import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import { isRecord } from "@/core/fromOutside";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import type { ActionCard, WorkflowData } from "../model/workflow";

function actionNamesOf({ type, params }: ActionCard) {
  const material = type === "choreography_run" ? params?.source_material : undefined;
  return isRecord(material) && Array.isArray(material.actionNames) ? material.actionNames.map(String) : [];
}

/** Choreographies borrow motions from the user's imitations: the robot needs their files before it runs the task. */
export async function syncWorkflowChoreographyActions({ branches }: WorkflowData, { signal }: { signal: AbortSignal }) {
  const names = branches.flatMap(({ actions }) => actions.flatMap(actionNamesOf));
  const userId = useUserStore.getState().phonenumber?.trim();
  if (!userId || names.length === 0) return;
  const robotType = resolveRobotTypeFromAccid(useRobotStore.getState().robot.accid);
  await copyImitations(robotType, userId, names, { signal });
}
