import { useLocalSearchParams } from "expo-router";
import { useRef, useState } from "react";

import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { useRobotAbilities } from "@/robot-link";

import { ConsoleContainer } from "./ConsoleContainer";
import type { ConsoleTab } from "./ConsoleTabs";
import { DanceContent } from "./DanceContent";
import { readStart } from "./readStart";
import { TaskContent } from "./TaskContent";

/** Where works and smart tasks are run on the connected robot. */
export function Console() {
  const { hasSmartTasks } = useRobotAbilities();
  const params = useLocalSearchParams();
  // What the route asks for counts once, for the tab that is shown first.
  const [{ tab, ...start }, setStart] = useState(() => readStart(params, hasSmartTasks));
  const [isTaskRunning, setIsTaskRunning] = useState(false);
  const onLeaveRef = useRef<(() => void) | null>(null);

  const show = (next: ConsoleTab) => setStart({ tab: next });
  // Another robot may have connected.
  if (!hasSmartTasks && tab === "task") {
    show("dance");
    setIsTaskRunning(false);
  }

  return (
    <ConsoleContainer
      activeTab={tab}
      onTabChange={show}
      isTaskRunning={isTaskRunning}
      onPausePreview={() => {
        leaveRobot();
        onLeaveRef.current?.();
      }}
    >
      {tab === "dance" ? (
        <DanceContent initialSource={start.source} initialId={start.id} onLeaveRef={onLeaveRef} />
      ) : (
        <TaskContent initialHref={start.href} onRunningChange={setIsTaskRunning} />
      )}
    </ConsoleContainer>
  );
}
