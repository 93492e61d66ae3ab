import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { reportsRun } from "@/robot-controls/run/runs";
import { type Reply, type RobotMessage, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

/** In milliseconds. Within this time, a robot reports that it is still performing. */
const REPORTED_MS = 500;

/** True while the robot may still report the end of a performance. After an interruption, this report may come late. */
let isEndDue = false;

/**
 * Waits for the message that ends a performance, and resolves to its data. Some robots send this message without the
 * guid of the command, so the first message after an interruption may be about the interrupted performance. The app
 * then waits until the robot no longer reports a performance, and uses the latest message.
 */
export async function waitForPerformance(step: Step, asked: Promise<Reply>, isEnd: (message: RobotMessage) => boolean) {
  const mayBeOld = isEndDue;
  isEndDue = true;
  let end = await step(asked);
  if (mayBeOld) {
    step.atEnd(link.subscribeMessage((message) => void (isEnd(message) && (end = message))));
    await step(pause(REPORTED_MS));
    await step(until(useRobotStore, ({ robot }) => !reportsRun(robot)));
  }
  isEndDue = false;
  return end.data;
}
