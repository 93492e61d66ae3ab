import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { create } from "zustand";

import { type Step, useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";

import { createSmartTasks, type SavedTask } from "./smartTasks";

/** Enabled tasks come first, then the most recently changed ones. */
const inOrder = (tasks: SavedTask[]) =>
  [...tasks].sort((a, b) => Number(b.active) - Number(a.active) || b.modified - a.modified);

/** In milliseconds: how long the list waits for the first link after the app was started. */
const LINK_MS = 3_000;
/** Waits until the app has tried to connect. Before that, it is unknown whether the robot can be reached. */
const hasTriedLink = () =>
  until(useRobotStore, ({ robot }) => robot.lastUpdate !== undefined || robot.isManualDisconnect, LINK_MS);

/** The number of finished exports. Open lists reload when it changes, since an export can outlive its screen. */
export const useExports = create(() => ({ count: 0 }));

/** The last answer, and the robot that gave it. Without `tasks`, they could not be loaded. */
type LastAnswer = { accid: string; tasks?: SavedTask[] };

/**
 * The tasks that are saved on the connected robot, or undefined until they are loaded. They are loaded again when the
 * user returns to the screen, and when the link is back.
 */
export function useSavedTasks({ isWanted = true, onFailure }: { isWanted?: boolean; onFailure(error: unknown): void }) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isAsked = useIsFocused() && isWanted;
  const exports = useExports(({ count }) => count);
  const [lastAnswer, setLastAnswer] = useState<LastAnswer>();

  async function load(step: Step) {
    await step(hasTriedLink());
    const asked = robotNow().accid;
    try {
      const { tasks } = await step(createSmartTasks(robotApi.boundTo(step)).getSmartTaskState());
      setLastAnswer({ accid: asked, tasks: inOrder(tasks) });
    } catch (error) {
      setLastAnswer((last) => (last?.accid === asked ? last : { accid: asked }));
      onFailure(error);
    }
  }
  const list = useFlow(load);
  const loadAnew = useEffectEvent(list.run);
  const wasAsked = useRef(false);
  useEffect(() => {
    // Loads when the link is back, but not when it is lost.
    if (isAsked && (isConnected || !wasAsked.current)) loadAnew();
    wasAsked.current = isAsked;
  }, [isAsked, isConnected, accid, exports]);

  const isKnown = lastAnswer?.accid === accid;
  return {
    tasks: isKnown ? lastAnswer.tasks : undefined,
    isLoading: list.isRunning || (isAsked && !isKnown),
    load,
    /** Removes a deleted task from the list at once, since the next load may fail. */
    drop: (name: string) =>
      setLastAnswer((last) => last?.tasks && { ...last, tasks: last.tasks.filter((task) => task.name !== name) }),
    /** Loads in the background. */
    reload: list.run,
  };
}
