import { useEffect, useEffectEvent } from "react";

import { type Step, useFlow } from "@/core/flow";

import { useRobotStore } from "./useRobotStore";

/** Reads something from the robot: when `isWanted` becomes true, when the link is back, and when `key` changes. */
export function useReading(read: (step: Step) => Promise<void>, isWanted = true, key?: unknown) {
  const isDue = useRobotStore(({ robot }) => robot.isConnected) && isWanted;
  const { run, stop, isRunning } = useFlow(read);
  const begin = useEffectEvent(run);
  useEffect(() => {
    if (isDue) begin();
  }, [isDue, key]);
  return { read: run, stop, isReading: isRunning };
}
