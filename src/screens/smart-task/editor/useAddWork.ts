import type { WorkItem } from "@/content/works/WorkItem";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { i18n } from "@/texts";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import type { Place } from "../model/workflow";
import { prepareMaterialNode } from "../robot/prepareMaterialNode";
import { showTaskError } from "../robot/taskErrors";

/** Copies works to the robot and adds them to the draft. The copying stops when the user leaves the editor. */
export function useAddWork() {
  const begin = useFlows();

  /** Resolves to true if the work was added. */
  return async (work: WorkItem, place: Place) => {
    let isAdded = false;
    await begin(async (step) => {
      toastApi.show(i18n.t("smartTask.messages.preparingMaterial"));
      try {
        useWorkflowStore.getState().putAction(place, await step(prepareMaterialNode(work, step)));
        toastApi.success(i18n.t(`smartTask.messages.${place.actionId ? "materialReplaced" : "materialAdded"}`));
        isAdded = true;
      } catch (error) {
        showTaskError(error, "smartTask.messages.addMaterialFailed");
      }
    });
    return isAdded;
  };
}
