import { useLocalSearchParams } from "expo-router";
import { useRef, useState } from "react";

import { useRobotAbilities } from "@/robot-link";
import { useCurrentRun } from "@/screens/smart-task/robot/useTaskRun";

import { ConsoleContainer } from "./ConsoleContainer";
import type { ConsoleTab } from "./ConsoleTabs";
import { DanceContent } from "./DanceContent";
import { readInitialTab } from "./readInitialTab";
import { TaskContent } from "./TaskContent";

/** The screen that runs works and smart tasks on the connected robot. */
export function Console() {
  const { hasSmartTasks } = useRobotAbilities();
  const params = useLocalSearchParams();
  // The parameters of the route only count for the tab that is shown first.
  const [{ tab, ...start }, setStart] = useState(() => readInitialTab(params, hasSmartTasks));
  const show = (next: ConsoleTab) => setStart({ tab: next });
  // A robot without smart tasks may have connected.
  if (!hasSmartTasks && tab === "task") show("dance");
  const run = useCurrentRun();
  const pausePreviewRef = useRef<() => void>(null);

  return (
    <ConsoleContainer
      activeTab={tab}
      onTabChange={show}
      isTaskRunning={tab === "task" && !!run && !run.isPreparing}
      onPausePreview={() => pausePreviewRef.current?.()}
    >
      {tab === "dance" ? <DanceContent {...start} pausePreviewRef={pausePreviewRef} /> : <TaskContent {...start} />}
    </ConsoleContainer>
  );
}
