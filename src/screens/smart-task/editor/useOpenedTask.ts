import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowBranchConfigs, graphToWorkflowData } from "../model/graph";
import { emptyWorkflow } from "../model/workflow";
import { smartTaskApi } from "../robot/smartTaskApi";
import { showTaskError } from "../robot/taskErrors";

/** In milliseconds: how long a task that was opened by its URL waits for the link. */
const LINK_MS = 5_000;

type Opening = {
  /** The name of a task that is saved on the robot. */
  href?: string;
  title?: string;
  isReadOnly: boolean;
};

/** Loads a task from the robot into the draft. A read-only task is only shown, and leaves the draft as it is. */
export function useOpenedTask({ href, title, isReadOnly }: Opening) {
  const draft = useWorkflowStore((state) => state.workflow);
  const [viewed, setViewed] = useState(emptyWorkflow);
  const [stage, setStage] = useState<"loading" | "failed" | "open">(href ? "loading" : "open");

  const { run } = useFlow(async (step) => {
    const store = useWorkflowStore.getState();
    if (!href) {
      // If the user has left a saved task with the back key, its actions are still in the draft. A new task must not
      // begin with them.
      if (store.workflow.id) store.discard();
      return setStage("open");
    }
    setStage("loading");
    try {
      // If the page was opened by its URL, there may be no link yet.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected, LINK_MS));
      const graph = await step(smartTaskApi(robotApi.boundTo(step)).loadSmartTaskGraph(href));
      const workflow = { ...graphToWorkflowData(graph, href), id: href };
      if (isReadOnly) setViewed(workflow);
      else store.setWorkflow(workflow, graphToWorkflowBranchConfigs(graph, workflow));
      setStage("open");
    } catch (error) {
      showTaskError(error, "smartTask.messages.loadFailed");
      setStage("failed");
    }
  });
  const open = useEffectEvent(run);
  useEffect(() => open(), [href, title]);

  // If the task could not be loaded, the draft belongs to another task.
  const canEdit = !isReadOnly && stage !== "failed";
  return { workflow: canEdit ? draft : viewed, canEdit, stage, reload: run };
}
