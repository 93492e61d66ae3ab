import { create } from "zustand";

import { useRobotStore } from "@/robot-link";

type TaskRun = {
  /** Of a task that the robot keeps; a draft is tried without one. */
  name?: string;
  /** The robot has not taken the task yet. */
  isPreparing: boolean;
  /** The action that the robot is at. */
  node?: string;
};

/** The task that the app has the robot go through. */
export const useTaskRun = create<{ run?: TaskRun }>(() => ({}));
/** For screens: a robot that the user has given up holds nobody back. Joined again, it does. */
export function useCurrentRun() {
  const run = useTaskRun((state) => state.run);
  const isGivenUp = useRobotStore(({ robot }) => robot.isManualDisconnect);
  return isGivenUp ? undefined : run;
}
export const changeRun = (run: Partial<TaskRun>) =>
  useTaskRun.setState(({ run: last }) => ({ run: { ...last!, ...run } }));
