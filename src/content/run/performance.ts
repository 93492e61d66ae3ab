import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isReported } from "@/robot-controls/run/runs";
import { type Reply, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

/** Whether a message tells of the end of a performance, under whatever guid. */
type IsEnd = (message: RobotMessage) => boolean;

/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;

/** Of performances that were cut short, while the robot has not told their end. */
let untold: { accid: string; isEnd: IsEnd; onLate?: (end: RobotMessage) => void }[] = [];
link.subscribeMessage((message) => {
  const told = untold.find(({ accid, isEnd }) => accid === message.accid && isEnd(message));
  untold = untold.filter((other) => other !== told);
  told?.onLate?.(message);
});

/** Waits for the message that ends a performance. `onLate` hears it when it comes only over the next link. */
export async function endOf(step: Step, asked: Promise<Reply>, isEnd: IsEnd, onLate?: (end: RobotMessage) => void) {
  const performance = { accid: robotNow().accid, isEnd, onLate };
  let isTold = false;
  const hear = () => {
    isTold = true;
    untold = untold.filter((other) => other !== performance);
  };
  asked.then(hear, () => {});
  step.atEnd(() => void (isTold || untold.push(performance)));
  const end = await step(asked);
  return (untold.length > 0 ? await step(lastSaid(step, end, isEnd)) : end).data;
}

/**
 * While the end of an older performance is out, an answer without a known guid may be that one. Then the robot goes on
 * with this one, and what it says last is the end.
 */
async function lastSaid(step: Step, end: Reply, isEnd: IsEnd) {
  step.atEnd(link.subscribeMessage((message) => void (isEnd(message) && (end = message))));
  await step(pause(REPORTED_MS));
  await step(until(useRobotStore, ({ robot }) => !isReported(robot)));
  return end;
}
