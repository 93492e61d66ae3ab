import { useIsFocused } from "expo-router";
import { useState } from "react";

import type { Step } from "@/core/flow";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { smartTaskApi, type SavedTask } from "./smartTaskApi";

/** Enabled tasks come first, then the most recently changed ones. */
const inOrder = (tasks: SavedTask[]) =>
  [...tasks].sort((a, b) => Number(b.active) - Number(a.active) || b.modified - a.modified);

/** The latest answer, and the robot that gave it. `tasks` is missing if the tasks could not be loaded. */
type Answer = { accid: string; tasks?: SavedTask[] };

/** The tasks that are saved on the connected robot, or undefined until they are loaded. */
export function useSavedTasks({ isWanted = true, onFailure }: { isWanted?: boolean; onFailure(error: unknown): void }) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const accid = useRobotStore(({ robot }) => robot.accid);
  const isShown = useIsFocused() && isWanted;
  const [answer, setAnswer] = useState<Answer>();

  async function load(step: Step) {
    const asked = robotNow().accid;
    try {
      const { tasks } = await step(smartTaskApi(robotApi.boundTo(step)).getSmartTaskState());
      setAnswer({ accid: asked, tasks: inOrder(tasks) });
    } catch (error) {
      setAnswer((previous) => (previous?.accid === asked ? previous : { accid: asked }));
      onFailure(error);
    }
  }
  const { read, isReading } = useReading(load, isShown && !!accid, accid);

  const isKnown = answer?.accid === accid;
  return {
    tasks: isKnown ? answer.tasks : undefined,
    isLoading: isReading || (isShown && isConnected && !isKnown),
    load,
    /** Removes a deleted task from the list at once, since the next load may fail. */
    drop: (name: string) =>
      setAnswer((previous) => previous && { ...previous, tasks: previous.tasks?.filter((task) => task.name !== name) }),
    /** Starts `load` without waiting for the result. */
    reload: read,
  };
}
