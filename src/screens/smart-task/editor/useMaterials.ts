import { useEffect, useState } from "react";

import type { WorkItem } from "@/content/works/WorkItem";
import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import type { ActionCard } from "../model/workflow";
import { prepareMaterialNode } from "../robot/prepareMaterial";
import { tellFailure } from "../robot/smartTasks";
import type { Place } from "./openDrawer";

/** Brings works to the robot and into the draft, to where they were asked for; until the editor is left. */
export function useMaterials() {
  const [flows] = useState(() => new Set<ReturnType<typeof createFlow>>());
  useEffect(() => () => flows.forEach((flow) => flow.stop()), [flows]);

  /** Ends with whether the work is in the task. */
  return (work: WorkItem, place: Place) =>
    new Promise<boolean>((resolve) => {
      const flow = createFlow();
      const taskId = useWorkflowStore.getState().workflow.id;
      flows.add(flow);
      flow.run(async (step) => {
        let isAdded = false;
        step.atEnd(() => {
          flows.delete(flow);
          resolve(isAdded);
        });
        toastApi.show(i18n.t("smartTask.messages.preparingMaterial"));
        try {
          const card = await step(prepareMaterialNode(work, step));
          isAdded = put(card, place, taskId);
        } catch (error) {
          tellFailure(error, "smartTask.messages.addMaterialFailed");
        }
      });
    });
}

/** The place may have been deleted meanwhile, or another task been opened: ids are the same in many of them. */
function put(card: Omit<ActionCard, "id">, { branchId, actionId, index }: Place, taskId: string) {
  const { workflow, updateAction, insertAction } = useWorkflowStore.getState();
  const branch = workflow.id === taskId && workflow.branches.find(({ id }) => id === branchId);
  if (!branch || (actionId && !branch.actions.some(({ id }) => id === actionId))) return false;
  if (actionId) updateAction(branchId, actionId, card);
  else insertAction(branchId, card, index);
  toastApi.success(i18n.t(`smartTask.messages.${actionId ? "materialReplaced" : "materialAdded"}`));
  return true;
}
