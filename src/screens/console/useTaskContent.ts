import { useEffect, useEffectEvent, useState } from "react";

import { mayRun } from "@/content/run/mayRun";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useQuestion } from "@/core/overlays/useQuestion";
import { robotApi, useRobotStore } from "@/robot-link";
import { graphToWorkflowData } from "@/screens/smart-task/model/graph";
import { emptyWorkflow, type WorkflowData } from "@/screens/smart-task/model/workflow";
import { runTask } from "@/screens/smart-task/robot/runTask";
import { useCurrentRun } from "@/screens/smart-task/robot/useTaskRun";
import { createSmartTasks, type SavedTask, tellFailure } from "@/screens/smart-task/robot/smartTasks";
import { useSavedTasks } from "@/screens/smart-task/robot/useSavedTasks";
import { i18n } from "@/texts";

import { questions } from "./questions";

/** The robot's tasks, the flow of the chosen one, and its run. */
export function useTaskContent(initialHref?: string) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const { tasks, isLoading, load } = useSavedTasks({
    onFailure: (error) => tellFailure(error, "console.task.fetchListFailed"),
  });
  const [selectedName, setSelectedName] = useState(initialHref);
  const { ask, question } = useQuestion();
  const run = useCurrentRun();
  // What runs is what is looked at, also when another task was chosen before it began.
  if (run?.name && !run.isPreparing && run.name !== selectedName) setSelectedName(run.name);

  const selected = tasks?.find(({ name }) => name === selectedName) ?? tasks?.[0];
  const name = selected?.name;
  // It stays chosen, wherever the next list puts it.
  if (!run?.name && name !== undefined && name !== selectedName) setSelectedName(name);
  const [loaded, setLoaded] = useState<{ task: string; workflow: WorkflowData }>();
  const loading = useFlow(async (step, task: string) => {
    setLoaded(undefined);
    try {
      const graph = await step(createSmartTasks(robotApi.until(step)).loadSmartTaskGraph(task));
      setLoaded({ task, workflow: graphToWorkflowData(graph, task) });
    } catch (error) {
      tellFailure(error, "console.task.loadFlowFailed");
    }
  });
  const loadFlow = useEffectEvent(loading.run);
  useEffect(() => {
    if (name && isConnected) loadFlow(name);
    // Somebody may have saved it anew.
  }, [name, selected?.modified, isConnected]);

  const switching = useFlow(async (step, { name: task, active }: SavedTask) => {
    try {
      await step(createSmartTasks(robotApi.until(step)).setSmartTaskActive(task, !active));
    } catch (error) {
      return tellFailure(error, "common.operationFailed");
    }
    toastApi.success(i18n.t(active ? "common.taskClosed" : "common.taskOpened"));
    await step(load(step));
  });

  return {
    tasks,
    isLoading,
    selected,
    /** Another task can be looked at only once the running one has ended. */
    select(task: string) {
      if (run && !run.isPreparing && run.name !== task)
        void ask(questions.running("console.container.blockedSwitchTitle"));
      else setSelectedName(task);
    },
    /** Never that of the task before: without a link, the next one stays unknown. */
    workflow: loaded && loaded.task === name ? loaded.workflow : emptyWorkflow,
    isLoadingFlow: loading.isRunning,
    run,
    isSwitching: switching.isRunning,
    toggle: () => selected && switching.run(selected),
    question,
    async askToRun() {
      if (!name || !(await mayRun(ask, questions.run()))) return;
      // The list may have selected another one meanwhile.
      setSelectedName(name);
      runTask(name);
    },
  };
}
