import { useEffect, useEffectEvent, useState } from "react";

import { isBatteryLow } from "@/content/run/isBatteryLow";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi, useRobotStore } from "@/robot-link";
import { graphToWorkflowData } from "@/screens/smart-task/model/graph";
import { emptyWorkflow, type WorkflowData } from "@/screens/smart-task/model/workflow";
import { runTask, useCurrentRun } from "@/screens/smart-task/robot/runTask";
import { createSmartTasks, type SavedTask, tellFailure } from "@/screens/smart-task/robot/smartTasks";
import { useSavedTasks } from "@/screens/smart-task/robot/useSavedTasks";
import { i18n } from "@/texts";

/** What is asked before a task runs, and about which: the list may select another one meanwhile. */
type Question = { about: "battery" | "run" | "blocked"; name: string };

/** The robot's tasks, the flow of the chosen one, and its run. */
export function useTaskContent(initialHref?: string) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const { tasks, isLoading, load } = useSavedTasks({
    onFailure: (error) => tellFailure(error, "console.task.fetchListFailed"),
  });
  const [selectedName, setSelectedName] = useState(initialHref);
  const [question, setQuestion] = useState<Question>();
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
  }, [name, isConnected]);

  const switching = useFlow(async (step, { name: task, active }: SavedTask) => {
    try {
      await step(createSmartTasks(robotApi.until(step)).setSmartTaskActive(task, !active));
    } catch (error) {
      return tellFailure(error, "console.task.operationFailed");
    }
    toastApi.success(i18n.t(active ? "console.task.closed" : "console.task.opened"));
    await step(load(step));
  });

  return {
    tasks,
    isLoading,
    selected,
    /** Another task can be looked at only once the running one has ended. */
    select(task: string) {
      if (run && !run.isPreparing && run.name !== task) setQuestion({ about: "blocked", name: task });
      else setSelectedName(task);
    },
    /** Never that of the task before: without a link, the next one stays unknown. */
    workflow: loaded && loaded.task === name ? loaded.workflow : emptyWorkflow,
    isLoadingFlow: loading.isRunning,
    run,
    isSwitching: switching.isRunning,
    toggle: () => selected && switching.run(selected),
    askToRun: () => name && setQuestion({ about: isBatteryLow() ? "battery" : "run", name }),
    question,
    closeQuestion: () => setQuestion(undefined),
    start() {
      setQuestion(undefined);
      if (!question) return;
      setSelectedName(question.name);
      runTask(question.name);
    },
  };
}
