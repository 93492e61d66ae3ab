import { useEffect, useEffectEvent } from "react";

import { type Step, useFlow } from "@/core/flow";

import { useRobotStore } from "./useRobotStore";

/** Asks the robot for something as soon as it is wanted, once the link is back, and for each other `key`. */
export function useReading(read: (step: Step) => Promise<void>, isWanted = true, key?: unknown) {
  const isDue = useRobotStore(({ robot }) => robot.isConnected) && isWanted;
  const { run, stop, isRunning } = useFlow(read);
  const begin = useEffectEvent(run);
  useEffect(() => {
    if (isDue) begin();
  }, [isDue, key]);
  return { read: run, stop, isReading: isRunning };
}
