import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowBranchConfigs, graphToWorkflowData } from "../model/graph";
import { emptyWorkflow, type WorkflowData } from "../model/workflow";
import { createSmartTasks, showError } from "../robot/smartTasks";

/** In milliseconds: how long a task that was opened by its URL waits for the link. */
const LINK_MS = 5_000;

type Opening = {
  /** The name of a task that is saved on the robot. */
  href?: string;
  title?: string;
  isReadOnly: boolean;
};

/**
 * Loads a task from the robot into the draft, or opens a new one. The draft does not change if the task is read-only.
 */
export function useOpenedTask({ href, title, isReadOnly }: Opening) {
  const wanted = href && JSON.stringify([href, title]);
  /** `workflow` is missing if the task could not be loaded. */
  const [loaded, setLoaded] = useState<{ wanted: string; workflow?: WorkflowData }>();
  const draft = useWorkflowStore((state) => state.workflow);

  const opening = useFlow(async (step) => {
    // Until the stored drafts are read, opening a task would replace them.
    await step(until(useWorkflowStore, ({ _hasHydrated }) => _hasHydrated));
    if (!href) return useWorkflowStore.getState().openNew();
    let workflow: WorkflowData | undefined;
    try {
      // If the page was opened by its URL, there may be no link yet.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected, LINK_MS));
      const graph = await step(createSmartTasks(robotApi.boundTo(step)).loadSmartTaskGraph(href));
      workflow = { ...graphToWorkflowData(graph, href), id: href, accid: robotNow().accid };
      if (!isReadOnly) useWorkflowStore.getState().setWorkflow(workflow, graphToWorkflowBranchConfigs(graph, workflow));
    } catch (error) {
      showError(error, "smartTask.messages.loadFailed");
    }
    setLoaded({ wanted: wanted!, workflow });
  });
  const open = useEffectEvent(opening.run);
  useEffect(() => open(), [wanted]);

  const hasFailed = !!wanted && !!loaded && !loaded.workflow;
  return {
    // If the task could not be loaded, the draft belongs to another task.
    workflow: isReadOnly || hasFailed ? (loaded?.workflow ?? emptyWorkflow) : draft,
    isLoading: !!wanted && loaded?.wanted !== wanted,
    hasFailed,
    reload() {
      setLoaded(undefined);
      opening.run();
    },
  };
}
