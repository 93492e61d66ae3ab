import { create } from "zustand";

import { useRobotStore } from "@/robot-link";

/** The ways in which a run can end, by the robot's names for them. */
export const outcomes = ["success", "failed", "stopped"] as const;
export type TaskOutcome = (typeof outcomes)[number];

type TaskRun = {
  /** The name of a saved task. A draft has none. */
  name?: string;
  /** True until the robot has accepted the task. */
  isPreparing: boolean;
  /** The id of the action that the robot is performing. */
  node?: string;
  /** Set when the run is over. */
  outcome?: TaskOutcome;
};

/** The task that the robot runs for the app. */
export const useTaskRun = create<{ run?: TaskRun }>(() => ({}));
/**
 * The current run, as screens show it. If the user has disconnected from the robot, there is no run, so that the user
 * can leave the page. After reconnecting, the run is back.
 */
export function useCurrentRun() {
  const run = useTaskRun((state) => state.run);
  const isGivenUp = useRobotStore(({ robot }) => robot.isManualDisconnect);
  return isGivenUp ? undefined : run;
}
/** Does nothing if no screen shows the robot's task, for example because a timer has started it. */
export const changeRun = (run: Partial<TaskRun>) =>
  useTaskRun.setState(({ run: current }) => ({ run: current && { ...current, ...run } }));
