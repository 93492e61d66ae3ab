import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { robotApi, useRobotStore } from "@/robot-link";
import type { TextKey } from "@/texts";

import { createSmartTasks, type SavedTask, tellFailure } from "./smartTasks";

/** What is switched on comes first, then what was changed last. */
const inOrder = (tasks: SavedTask[]) =>
  [...tasks].sort((a, b) => Number(b.active) - Number(a.active) || b.modified - a.modified);

/** The tasks that the robot keeps; none until it has told them. They are asked for again whenever the link is back. */
export function useSavedTasks(failure: TextKey) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const [tasks, setTasks] = useState<SavedTask[]>();
  async function load(step: Step) {
    try {
      setTasks(inOrder((await step(createSmartTasks(robotApi.until(step)).getSmartTaskState())).tasks));
    } catch (error) {
      tellFailure(error, failure);
    }
  }
  const list = useFlow(load);
  const loadAnew = useEffectEvent(list.run);
  useEffect(() => {
    if (isConnected && isFocused) loadAnew();
  }, [isConnected, isFocused]);
  return { tasks, isLoading: list.isRunning, load };
}
