import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowBranchConfigs, graphToWorkflowData } from "../model/graph";
import { createSmartTasks, tellFailure } from "../robot/smartTasks";

const LINK_MS = 5_000;

/** Brings a task of the robot into the draft; without one, the draft stays as it was left. */
export function useOpenedTask(href?: string, title?: string) {
  const wanted = href && JSON.stringify([href, title]);
  const [ended, setEnded] = useState<{ wanted: string; hasFailed: boolean }>();

  const loading = useFlow(async (step, name: string) => {
    let hasFailed = false;
    try {
      // Opened by its address, the page may be there before the link.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected, LINK_MS));
      const graph = await step(createSmartTasks(robotApi.until(step)).loadSmartTaskGraph(name));
      const workflow = graphToWorkflowData(graph, name);
      useWorkflowStore.getState().setWorkflow(workflow, graphToWorkflowBranchConfigs(graph, workflow));
    } catch (error) {
      hasFailed = true;
      tellFailure(error, "smartTask.messages.loadFailed");
    }
    setEnded({ wanted: wanted!, hasFailed });
  });
  const load = useEffectEvent(() => href && loading.run(href));
  useEffect(() => void (wanted && load()), [wanted]);

  return { isLoading: !!wanted && ended?.wanted !== wanted, hasFailed: !!wanted && !!ended?.hasFailed };
}
