import { useState } from "react";

import { mayRun } from "@/content/run/mayRun";
import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";
import { graphToWorkflowData } from "@/screens/smart-task/model/graph";
import { emptyWorkflow, type WorkflowData } from "@/screens/smart-task/model/workflow";
import { mayEnable } from "@/screens/smart-task/robot/askBeforeRun";
import { runTask } from "@/screens/smart-task/robot/runTask";
import { useCurrentRun } from "@/screens/smart-task/robot/useTaskRun";
import { smartTaskApi, type SavedTask } from "@/screens/smart-task/robot/smartTaskApi";
import { showTaskError } from "@/screens/smart-task/robot/taskErrors";
import { useSavedTasks } from "@/screens/smart-task/robot/useSavedTasks";
import { i18n } from "@/texts";

import { confirmations } from "./confirmations";

/** The robot's tasks, with the flow of the selected one, and the current run. */
export function useTaskContent(initialHref?: string) {
  const { tasks, isLoading, load } = useSavedTasks({
    onFailure: (error) => showTaskError(error, "console.task.fetchListFailed"),
  });
  const [selectedName, setSelectedName] = useState(initialHref);
  const { confirm, confirmDialog } = useConfirm();
  const run = useCurrentRun();
  const isPreparing = !!run?.isPreparing;
  const running = isPreparing ? undefined : run;

  const selected = tasks?.find(({ name }) => name === selectedName) ?? tasks?.[0];
  const name = selected?.name;
  // A task that starts to run is selected, even if the user was looking at another one. Otherwise, the name of the
  // selected task is kept, since the next list may have another order.
  const nameToKeep = running?.name || name;
  if (nameToKeep !== undefined && nameToKeep !== selectedName) setSelectedName(nameToKeep);
  const isRunning = !!selected && running?.name === name;

  const [loaded, setLoaded] = useState<{ task: string; workflow: WorkflowData }>();
  async function loadFlow(step: Step) {
    const task = name!;
    setLoaded(undefined);
    try {
      const graph = await step(smartTaskApi(robotApi.boundTo(step)).loadSmartTaskGraph(task));
      setLoaded({ task, workflow: graphToWorkflowData(graph, task) });
    } catch (error) {
      showTaskError(error, "console.task.loadFlowFailed");
    }
  }
  // `modified` changes when the task is saved again. Its flow is then loaded again.
  const { isReading: isLoadingFlow } = useReading(loadFlow, !!name, `${name} ${selected?.modified}`);

  const switching = useFlow(async (step, task: SavedTask) => {
    try {
      await step(smartTaskApi(robotApi.boundTo(step)).setSmartTaskActive(task.name, !task.active));
    } catch (error) {
      return showTaskError(error, "common.operationFailed");
    }
    toastApi.success(i18n.t(task.active ? "common.taskClosed" : "common.taskOpened"));
    await step(load(step));
  });

  return {
    tasks,
    isLoading,
    selected,
    /** While a task is running, no other task can be selected. */
    select(task: string) {
      if (running && running.name !== task) void confirm(confirmations.running("console.container.blockedSwitchTitle"));
      else setSelectedName(task);
    },
    /** The flow of the selected task. Empty until this flow has loaded. */
    workflow: loaded && loaded.task === name ? loaded.workflow : emptyWorkflow,
    isLoadingFlow,
    /** True while the app is asking the robot to start a task. */
    isPreparing,
    /** True while the selected task is running. */
    isRunning,
    /** The action of the selected task that the robot is performing. */
    activeActionId: isRunning ? running?.node : undefined,
    isSwitching: switching.isRunning,
    async toggle() {
      if (selected && (selected.active || (await mayEnable(confirm, selected.name)))) switching.run(selected);
    },
    confirmDialog,
    async askToRun() {
      if (name && (await mayRun(confirm, confirmations.run()))) runTask(name);
    },
  };
}
