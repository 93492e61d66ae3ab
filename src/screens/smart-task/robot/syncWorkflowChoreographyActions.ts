import { copyImitations } from "@/content/run/sequences/choreographyFiles";
import { isRecord } from "@/core/fromOutside";

import type { ActionCard, WorkflowData } from "../model/workflow";

function actionNamesOf({ type, params }: ActionCard) {
  const material = type === "choreography_run" ? params?.source_material : undefined;
  return isRecord(material) && Array.isArray(material.actionNames) ? material.actionNames.map(String) : [];
}

/** Copies the imitated motions in the choreographies of a task to the robot. */
export const syncWorkflowChoreographyActions = ({ branches }: WorkflowData, { signal }: { signal: AbortSignal }) =>
  copyImitations(
    branches.flatMap(({ actions }) => actions.flatMap(actionNamesOf)),
    { signal },
  );
