import { useEffect, useEffectEvent, useState } from "react";

import { useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useWorkflowStore } from "../draft/useWorkflowStore";
import { graphToWorkflowBranchConfigs, graphToWorkflowData, isChain } from "../model/graph";
import { emptyWorkflow, type WorkflowData } from "../model/workflow";
import { isOnItsWay, untilExported } from "../robot/exportTask";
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
  /** Without a task, it could not be loaded. */
  const [loaded, setLoaded] = useState<{ wanted: string; workflow?: WorkflowData }>();
  const draft = useWorkflowStore((state) => state.workflow);

  const loading = useFlow(async (step, name: string) => {
    let workflow: WorkflowData | undefined;
    try {
      // Opened by its address, the page may be there before the link.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected, LINK_MS));
      // What is on its way there is opened as it arrives.
      const { workflow: last } = useWorkflowStore.getState();
      if (last.id === name && isOnItsWay(last)) await step(untilExported());
      const robot = createSmartTasks(robotApi.until(step));
      // In this order: what is changed in between counts as changed later.
      const [{ tasks }, graph] = await step(Promise.all([robot.getSmartTaskState(), robot.loadSmartTaskGraph(name)]));
      const modified = isChain(graph) ? tasks.find((task) => task.name === name)?.modified : undefined;
      workflow = { ...graphToWorkflowData(graph, name), modified };
      if (!isReadOnly) useWorkflowStore.getState().setWorkflow(workflow, graphToWorkflowBranchConfigs(graph, workflow));
    } catch (error) {
      tellFailure(error, "smartTask.messages.loadFailed");
    }
    setLoaded({ wanted: wanted!, workflow });
  });
  const load = useEffectEvent(() => href && loading.run(href));
  useEffect(() => void (wanted && load()), [wanted]);

  return {
    workflow: isReadOnly ? (loaded?.workflow ?? emptyWorkflow) : draft,
    isLoading: !!wanted && loaded?.wanted !== wanted,
    hasFailed: !!wanted && !!loaded && !loaded.workflow,
    reload() {
      setLoaded(undefined);
      if (href) loading.run(href);
    },
  };
}
