import type { WorkItem } from "@/content/works/WorkItem";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { i18n } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import type { ActionCard } from "../model/workflow";
import { prepareMaterialNode } from "../robot/prepareMaterial";
import { tellFailure } from "../robot/smartTasks";
import type { Place } from "./openDrawer";

/** Brings works to the robot and into the draft, to where they were asked for; until the editor is left. */
export function useMaterials() {
  const begin = useFlows();

  /** Ends with whether the work is in the task. */
  return async (work: WorkItem, place: Place) => {
    let isAdded = false;
    const taskId = useWorkflowStore.getState().workflow.id;
    await begin(async (step) => {
      toastApi.show(i18n.t("smartTask.messages.preparingMaterial"));
      try {
        const card = await step(prepareMaterialNode(work, step));
        isAdded = put(card, place, taskId);
      } catch (error) {
        tellFailure(error, "smartTask.messages.addMaterialFailed");
      }
    });
    return isAdded;
  };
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
