import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowBranchConfigs, graphToWorkflowData } from "../model/graph";
import { emptyWorkflow } from "../model/workflow";
import { createSmartTasks, tellFailure } from "../robot/smartTasks";

const LINK_MS = 5_000;

type Opening = {
  /** Of a task that the robot keeps. */
  href?: string;
  title?: string;
  /** It may only be looked at. */
  isReadOnly: boolean;
};

/**
 * Brings a task of the robot into the draft. Without one, the draft stays as it was left; and whoever only looks at a
 * task keeps his own.
 */
export function useOpenedTask({ href, title, isReadOnly }: Opening) {
  const wanted = href && JSON.stringify([href, title]);
  const [ended, setEnded] = useState<{ wanted: string; hasFailed: boolean }>();
  const [viewed, setViewed] = useState(emptyWorkflow);
  const draft = useWorkflowStore((state) => state.workflow);

  const loading = useFlow(async (step, name: string) => {
    let hasFailed = false;
    try {
      // Opened by its address, the page may be there before the link.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected, LINK_MS));
      const graph = await step(createSmartTasks(robotApi.until(step)).loadSmartTaskGraph(name));
      const workflow = graphToWorkflowData(graph, name);
      if (isReadOnly) setViewed(workflow);
      else useWorkflowStore.getState().setWorkflow(workflow, graphToWorkflowBranchConfigs(graph, workflow));
    } catch (error) {
      hasFailed = true;
      tellFailure(error, "smartTask.messages.loadFailed");
    }
    setEnded({ wanted: wanted!, hasFailed });
  });
  const load = useEffectEvent(() => href && loading.run(href));
  useEffect(() => void (wanted && load()), [wanted]);

  return {
    workflow: isReadOnly ? viewed : draft,
    isLoading: !!wanted && ended?.wanted !== wanted,
    hasFailed: !!wanted && !!ended?.hasFailed,
    reload() {
      setEnded(undefined);
      if (href) loading.run(href);
    },
  };
}
