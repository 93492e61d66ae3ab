import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isReported } from "@/robot-controls/run/runs";
import { type Reply, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

/** Whether a message reports the end of a performance. The guid does not matter. */
type IsEnd = (message: RobotMessage) => boolean;

/** In milliseconds. If the robot is still performing, it has reported so within this time. */
const REPORTED_MS = 500;

/** Interrupted performances whose end the robot has not reported yet. */
let unreported: { accid: string; isEnd: IsEnd; onLate?: (end: RobotMessage) => void }[] = [];
link.subscribeMessage((message) => {
  const ended = unreported.find(({ accid, isEnd }) => accid === message.accid && isEnd(message));
  unreported = unreported.filter((other) => other !== ended);
  ended?.onLate?.(message);
});

/**
 * Waits for the message that ends a performance. `onLate` is called if that message arrives after the flow has ended.
 */
export async function endOf(step: Step, asked: Promise<Reply>, isEnd: IsEnd, onLate?: (end: RobotMessage) => void) {
  const performance = { accid: robotNow().accid, isEnd, onLate };
  let hasEnded = false;
  const handleEnd = () => {
    hasEnded = true;
    unreported = unreported.filter((other) => other !== performance);
  };
  asked.then(handleEnd, () => {});
  step.atEnd(() => void (hasEnded || unreported.push(performance)));
  const end = await step(asked);
  return (unreported.length > 0 ? await step(lastEnd(step, end, isEnd)) : end).data;
}

/**
 * While the end of an older performance has not been reported, an answer without a known guid may belong to that one.
 * In this case, the robot is still performing, and its last message counts.
 */
async function lastEnd(step: Step, end: Reply, isEnd: IsEnd) {
  step.atEnd(link.subscribeMessage((message) => void (isEnd(message) && (end = message))));
  await step(pause(REPORTED_MS));
  await step(until(useRobotStore, ({ robot }) => !isReported(robot)));
  return end;
}
