import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";

import { useRobotStore } from "./useRobotStore";

const AGAIN_MS = 2_000;

/**
 * For what a robot does not report, and others may have it do at any time: looks as soon as it has reported over a new
 * link, and from then on again and again. Gives back what ends that.
 */
export function keepLooking(look: (accid: string) => Promise<unknown>) {
  const { run, stop } = createFlow();
  run(async (step) => {
    for (;;) {
      // With the link the battery is forgotten: once it is known, the robot has reported anew.
      await step(until(useRobotStore, ({ robot }) => robot.isConnected && robot.battery !== ""));
      // One look that fails is followed by the next.
      await step(look(useRobotStore.getState().robot.accid).catch(() => pause(AGAIN_MS)));
      await step(until(useRobotStore, ({ robot }) => !robot.isConnected, AGAIN_MS));
    }
  });
  return stop;
}
