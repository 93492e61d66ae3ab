import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isReported } from "@/robot-controls/run/runs";
import { useStops } from "@/robot-controls/stop/stopRobot";
import { type Reply, type RobotMessage, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

export type Performance = {
  /** Whether a message tells of its end, under whatever guid. */
  isEnd(message: RobotMessage): boolean;
  /** Leads the robot back out of the mode that it performs in; `end` is told when that came late. */
  close(end?: RobotMessage): Promise<unknown>;
};

/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;
const PATIENCE_MS = 10_000;

/** Those that the user or a lost link has cut short, while the robot has not told their end; the newest first. */
let unended: (Performance & { accid: string })[] = [];
/** What runs still do on the robot, such as leaving a mode. */
let closing: Promise<unknown> = Promise.resolve();

/** The next run begins behind this work. */
export function holdNextRun<Result>(work: Promise<Result>) {
  closing = Promise.allSettled([closing, work]);
  return work;
}

/** Until older runs have nothing left to do on the robot, 10 seconds at most. */
export const untilClosed = () => Promise.race([closing, pause(PATIENCE_MS)]);

/** To be waited for by a new run. What older ones are told from now on reaches the robot no more. */
export function takeOver() {
  unended = unended.map((performance) => ({ ...performance, close: async () => {} }));
  return untilClosed();
}

export const close = (performance: Performance, end?: RobotMessage) =>
  holdNextRun(performance.close(end).catch((error) => console.warn("[run] not closed", error)));

/** Closes what was cut short once its end is told, also over the next link. */
function hear(message: RobotMessage) {
  const ended = unended.find(({ accid, isEnd }) => accid === message.accid && isEnd(message));
  if (!ended) return;
  unended = unended.filter((other) => other !== ended);
  void close(ended, message);
}
link.subscribeMessage(hear);

/** Waits for the message that ends a performance. */
export async function endOf(step: Step, asked: Promise<RobotMessage>, performance: Performance) {
  const { accid } = useRobotStore.getState().robot;
  let end: RobotMessage | undefined;
  let isOver = false;
  step.atEnd(() => {
    if (isOver) return;
    unended = [{ ...performance, accid }, ...unended];
    if (end) hear(end);
  });
  end = await step(asked);
  if (unended.length > 0) end = await step(lastSaid(step, end, performance));
  // A slide that the robot has still to answer may have cut it short.
  await step(until(useStops, ({ unanswered }) => unanswered === 0));
  isOver = true;
  return end.data as Reply["data"];
}

/**
 * While the end of an older performance is out, an answer without a known guid may be that one. Then the robot goes on
 * with this one, and what it says last is the end.
 */
async function lastSaid(step: Step, end: RobotMessage, { isEnd }: Performance) {
  step.atEnd(link.subscribeMessage((message) => void (isEnd(message) && (end = message))));
  await step(pause(REPORTED_MS));
  await step(until(useRobotStore, ({ robot }) => !isReported(robot)));
  return end;
}

/** The next message that is so. */
export const nextMessage = (step: Step, isSo: (message: RobotMessage) => boolean) =>
  new Promise<RobotMessage>((resolve) =>
    step.atEnd(link.subscribeMessage((message) => void (isSo(message) && resolve(message)))),
  );
