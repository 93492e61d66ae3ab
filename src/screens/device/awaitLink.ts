import { pause, type Step } from "@/core/flow";
import { robotNow } from "@/robot-link";

/** By then a robot that is near has answered. */
const ANSWER_TIME = 2_000;
/** A link that was up and dropped has until then. */
const LONGEST = 10_000;
/** How long a link must have been up to be relied on. */
const STEADY_TIME = 2_000;

/** Waits until the link to the robot is steady, or tells why that is given up. */
export async function awaitLink(step: Step) {
  // The time of day may jump when the tablet changes its network.
  const start = performance.now();
  let upSince: number | undefined;
  let hasAnswered = false;
  for (;;) {
    const now = performance.now();
    upSince = isLinkUp() ? (upSince ?? now) : undefined;
    if (upSince !== undefined && now - upSince >= STEADY_TIME) return "steady";
    if (!hasAnswered && now - start >= ANSWER_TIME) {
      if (upSince === undefined) return "notRobotHotspot";
      hasAnswered = true;
    }
    if (upSince === undefined && now - start >= LONGEST) return "connectTimeout";
    await step(pause(100));
  }
}

export const isLinkUp = () => robotNow().isConnected;
