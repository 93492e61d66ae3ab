import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { reportsRun } from "@/robot-controls/run/runs";
import { type Reply, type RobotMessage, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

/** In milliseconds. A robot that is still performing reports this within this time. */
const REPORTED_MS = 500;

/** True from the start of a performance until its end is known. After an interruption, the robot may report it late. */
let isEndDue = false;

/**
 * Waits for the message that ends a performance, and resolves to its data. Some robots send it without the guid of the
 * command, so it may be about an earlier performance that was interrupted. The robot then still reports that it is
 * performing, and the last message counts.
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
