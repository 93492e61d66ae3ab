import { isRefusal, robotApi, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { Link } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { ENTERING_MS, getsUpUnasked, isCalibrating, isInMotion, isPerforming, isRising } from "./modes";
import { useHand } from "./useHand";

/** Some answer before they begin: by then, a robot has told of what it has agreed to. */
export const REPORT_MS = 1_000;
/** So long after an order, it is that one which the robot begins. */
const LATE_MS = 10_000;
/** These are answered when the robot begins, or before; all others when it is done. */
export const starting = ["request_workflow_run", "request_workflow_task_run"];
/** These are answered long before the robot begins. */
const agreed = [...starting, "request_calibrate", "request_enter_videomimic"];

/** What the robot has not answered yet: it may still begin. Once it has run and runs no more, nothing is to come. */
export type Order = {
  title: string;
  /** To which robot. */
  accid: string;
  sentAt: number;
  stage: "due" | "running";
  /** Nobody wants it any more: this ends it, should the robot begin all the same. */
  end?: () => Promise<unknown>;
};
const settle = (settled: Order) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter((order) => order !== settled) }));

/** These only get the robot ready: whoever leaves then, wants nothing to begin. */
export const readying = ["request_set_walk_mode", "request_set_motion_engine", "request_enter_teaching"];
/** Whether the robot does what it was told. What somebody else has it do meanwhile is none of this order's. */
function isAtIt({ title }: Order, robot: Reported) {
  if (title === "request_standup") return isRising(robot);
  if (title === "request_calibrate") return isCalibrating(robot);
  return isPerforming(robot) && !readying.includes(title);
}

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const orders = useHand.getState().orders.filter(({ accid }) => accid === robot.accid);
  const isUp = getsUpUnasked(robot, before) && robot.robotStatus !== "Walk" && orders.every(({ end }) => end);
  // One that gets up unasked is in somebody else's hands.
  const isRaised = isRising(robot) && orders.every(({ title }) => title !== "request_standup");
  for (const order of orders) {
    const begins = order.stage === "due" && (isUp || isAtIt(order, robot));
    if (begins && performance.now() < order.sentAt + LATE_MS)
      order.end?.().catch((error) => console.warn("[hand] not ended again", error));
    if (isAtIt(order, robot)) order.stage = "running";
    if (order.stage === "running" ? !isInMotion(robot) : order.end && isRaised) settle(order);
  }
});

/** What the robot does not report itself: whether it may still begin, and that it has begun. */
export const mayBegin = (titles: string[]) => useHand.getState().orders.some(({ title }) => titles.includes(title));
export const settleOrders = (titles: string[]) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter(({ title }) => !titles.includes(title)) }));

export function followOrder(title: string, reply: Promise<RobotMessage>) {
  const { accid } = robotNow();
  const order: Order = { title, accid, sentAt: performance.now(), stage: "due" };
  useHand.setState(({ orders }) => ({ orders: [...orders, order] }));
  const settleAfter = (ms: number) => setTimeout(() => settle(order), ms);
  const agreedMs = agreed.includes(title) ? LATE_MS : REPORT_MS;
  // With the link, only the answer is lost: by then the robot reports what it does.
  reply.then(
    ({ data }) => (isRefusal(data) ? settle(order) : settleAfter(agreedMs)),
    () => settleAfter(ENTERING_MS),
  );
  return order;
}

/** For what puts a robot right that nobody holds. */
export const ordering: Link = {
  sendAndWait(message, ...options) {
    const reply = link.sendAndWait(message, ...options);
    followOrder(message.title, reply);
    lapseOrders();
    return reply;
  },
  sendMessage: (text) => link.sendMessage(text),
};

/** Once their job is over, orders may still begin for so long. Some robots never answer what nobody waits for. */
export function lapseOrders() {
  for (const order of useHand.getState().orders) setTimeout(() => settle(order), LATE_MS);
}
/** After a stop or an exit: what the robot begins only now is ended likewise. */
export function renounceOrders(end: Order["end"] = () => robotApi.requestDamping()) {
  for (const order of useHand.getState().orders) order.end = end;
  lapseOrders();
}

/** From now on, the robot may begin what a newer job wants. */
export function yieldOrders() {
  for (const order of useHand.getState().orders) order.end = undefined;
}

/** Answers to older holds count until the next one begins. */
let listening = new AbortController();
export const whileHeard = () => listening.signal;
export function ignoreAnswers() {
  listening.abort();
  listening = new AbortController();
  lapseOrders();
}
