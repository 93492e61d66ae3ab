import type { WorkItem } from "@/content/works/WorkItem";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { i18n } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import type { Place } from "../model/workflow";
import { prepareMaterialNode } from "../robot/prepareMaterial";
import { tellFailure } from "../robot/smartTasks";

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
        const { workflow, putAction } = useWorkflowStore.getState();
        // Another task may have been opened meanwhile: ids are the same in many of them.
        isAdded = workflow.id === taskId && putAction(place, card);
        if (isAdded)
          toastApi.success(i18n.t(`smartTask.messages.${place.actionId ? "materialReplaced" : "materialAdded"}`));
      } catch (error) {
        tellFailure(error, "smartTask.messages.addMaterialFailed");
      }
    });
    return isAdded;
  };
}
