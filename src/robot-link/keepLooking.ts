import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";

import { hasReported, robotNow, useRobotStore } from "./useRobotStore";

const AGAIN_MS = 2_000;

/**
 * For what a robot does not report, and others may have it do at any time: looks as soon as it has reported over a new
 * link, and from then on again and again. Gives back what ends that.
 */
export function keepLooking(look: (accid: string) => Promise<unknown>) {
  const { run, stop } = createFlow();
  run(async (step) => {
    for (;;) {
      await step(until(useRobotStore, hasReported));
      // One look that fails is followed by the next.
      await step(look(robotNow().accid).catch(() => pause(AGAIN_MS)));
      await step(until(useRobotStore, ({ robot }) => !robot.isConnected, AGAIN_MS));
    }
  });
  return stop;
}
