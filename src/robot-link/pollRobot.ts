import { createFlow } from "@/core/flow";
import { until } from "@/core/until";

import { hasReported, robotNow, useRobotStore } from "./useRobotStore";

const POLL_MS = 2_000;

/**
 * Polls something that the robot does not report, and that others can change at any time. After a lost link, the next
 * poll does not wait for `POLL_MS`, but only for the robot's first report. Returns a function that ends the polling.
 */
export function pollRobot(poll: (accid: string) => Promise<unknown>) {
  const { run, stop } = createFlow();
  run(async (step) => {
    for (;;) {
      await step(until(useRobotStore, hasReported));
      await step(poll(robotNow().accid).catch(() => {}));
      await step(until(useRobotStore, ({ robot }) => !robot.isConnected, POLL_MS));
    }
  });
  return stop;
}
