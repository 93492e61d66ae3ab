import { useLocalSearchParams } from "expo-router";
import { useRef, useState } from "react";

import { isZefraRobotType, resolveRobotTypeFromAccid, useRobotTypeStore } from "@/core/robotTypes";
import { useRobotStore } from "@/robot-link";

import { ConsoleContainer } from "./ConsoleContainer";
import type { ConsoleTab } from "./ConsoleTabs";
import { DanceContent } from "./DanceContent";
import { readStart } from "./readStart";
import { TaskContent } from "./TaskContent";

/** Where works and smart tasks are run on the connected robot. */
export function Console() {
  const isZefra = useIsZefraConnected();
  const params = useLocalSearchParams();
  // What the route asks for counts once, for the tab that is shown first.
  const [{ tab, ...start }, setStart] = useState(() => readStart(params, isZefra));
  const [isTaskRunning, setIsTaskRunning] = useState(false);
  const pausePreviewRef = useRef<(() => void) | null>(null);

  const show = (next: ConsoleTab) => setStart({ tab: next });
  // Another robot may have connected: only a Zefra has smart tasks.
  if (!isZefra && tab === "task") {
    show("dance");
    setIsTaskRunning(false);
  }

  return (
    <ConsoleContainer
      isZefra={isZefra}
      activeTab={tab}
      onTabChange={show}
      isTaskRunning={isTaskRunning}
      onPausePreview={() => pausePreviewRef.current?.()}
    >
      {tab === "dance" ? (
        <DanceContent initialSource={start.source} initialId={start.id} pausePreviewRef={pausePreviewRef} />
      ) : (
        <TaskContent initialHref={start.href} onRunningChange={setIsTaskRunning} />
      )}
    </ConsoleContainer>
  );
}

/** Of the connected robot; of the chosen line while none has told who it is. */
function useIsZefraConnected() {
  const accid = useRobotStore(({ robot }) => robot.accid);
  const selectedType = useRobotTypeStore((state) => state.selectedRobotType);
  return isZefraRobotType(accid ? resolveRobotTypeFromAccid(accid) : selectedType);
}
