import { pause, type Step } from "@/core/flow";
import { robotNow } from "@/robot-link";

/** In milliseconds. A robot that is nearby answers within this time. */
const ANSWER_TIME = 2_000;
/** In milliseconds: how long to wait for a link that was up and then dropped. */
const LONGEST = 10_000;
/** In milliseconds: how long a link must have been up to count as steady. */
const STEADY_TIME = 2_000;

/** Waits until the link to the robot is steady. Resolves to "steady", or to the reason for giving up. */
export async function waitForLink(step: Step) {
  // The time of day may jump when the tablet changes its network.
  const start = performance.now();
  let upSince: number | undefined;
  let hasAnswered = false;
  for (;;) {
    const now = performance.now();
    upSince = robotNow().isConnected ? (upSince ?? now) : undefined;
    if (upSince !== undefined && now - upSince >= STEADY_TIME) return "steady";
    if (!hasAnswered && now - start >= ANSWER_TIME) {
      if (upSince === undefined) return "notRobotHotspot";
      hasAnswered = true;
    }
    if (upSince === undefined && now - start >= LONGEST) return "connectTimeout";
    await step(pause(100));
  }
}
