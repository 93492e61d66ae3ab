import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isReported } from "@/robot-controls/run/runs";
import { type Reply, type RobotMessage, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

type Performance = {
  /** Whether a message tells of its end, under whatever guid. */
  isEnd(message: RobotMessage): boolean;
  /** What the robot is told then. That follows also when the run is over by an exit or a lost link. */
  close(end: Reply["data"]): Promise<unknown> | undefined;
};

/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;
const PATIENCE_MS = 10_000;

/** Performances whose run is over, while the robot has not told their end; the newest first. */
let unended: (Performance & { accid: string })[] = [];
/** What runs still do on the robot, such as leaving a mode. */
let closing: Promise<unknown> = Promise.resolve();

/** The next run begins behind this work. */
export function holdNextRun<Result>(work: Promise<Result>) {
  closing = Promise.allSettled([closing, work]);
  return work;
}

/** To be waited for by a new run, 10 seconds at most. What comes late of older ones no longer reaches the robot. */
export function takeOver() {
  unended = unended.map((performance) => ({ ...performance, close: () => undefined }));
  return Promise.race([closing, pause(PATIENCE_MS)]);
}

link.subscribeMessage((message) => {
  const ended = unended.find(({ accid, isEnd }) => accid === message.accid && isEnd(message));
  if (!ended) return;
  unended = unended.filter((other) => other !== ended);
  void holdNextRun(closed(ended, message));
});

/** Waits for the end of what the robot was asked to perform, and tells it what follows. */
export async function endOf(step: Step, asked: Promise<RobotMessage>, performance: Performance) {
  const { accid } = useRobotStore.getState().robot;
  let end: RobotMessage | undefined;
  step.atEnd(() => {
    if (!end) unended = [{ ...performance, accid }, ...unended];
  });
  end = await step(asked);
  if (unended.length > 0) end = await step(lastSaid(step, end, performance));
  await step(holdNextRun(closed(performance, end)));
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

async function closed({ close }: Performance, { data }: RobotMessage) {
  try {
    await close(data);
  } catch (error) {
    console.warn("[run] not closed", error);
  }
}
