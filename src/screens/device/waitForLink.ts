import { pause, type Step } from "@/core/flow";
import { robotNow } from "@/robot-link";

/** A robot that is nearby answers within this time. */
const ANSWER_MS = 2_000;
/** The attempt fails if the link is down when `waitForLink` has run for this time, or longer. */
const BACK_AFTER_MS = 10_000;
/** A link that has been up for this time counts as steady. */
const STEADY_MS = 2_000;

/** Waits until the link to the robot is steady. Resolves to "steady", or to the reason for giving up. */
export async function waitForLink(step: Step) {
  const start = performance.now();
  let upSince: number | undefined;
  let hasAnswered = false;
  for (;;) {
    const now = performance.now();
    upSince = robotNow().isConnected ? (upSince ?? now) : undefined;
    if (upSince !== undefined && now - upSince >= STEADY_MS) return "steady";
    if (!hasAnswered && now - start >= ANSWER_MS) {
      if (upSince === undefined) return "notRobotHotspot";
      hasAnswered = true;
    }
    if (upSince === undefined && now - start >= BACK_AFTER_MS) return "connectTimeout";
    await step(pause(100));
  }
}
