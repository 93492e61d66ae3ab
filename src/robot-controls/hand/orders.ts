import { isRefusal, robotApi, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { Link } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { ENTERING_MS, getsUpByItself, isCalibrating, isInMotion, isPerforming, isStandingUp } from "./modes";
import { useHand } from "./useHand";

/** Some answer before they begin: by then, a robot has told of what it has agreed to. */
export const REPORT_MS = 1_000;
/** So long after an order, it is that one which the robot begins. */
const LATE_MS = 10_000;
/** These are answered when the robot begins, or before; all others when it is done. */
export const taskStarts = ["request_workflow_run", "request_workflow_task_run"];
/** These are answered long before the robot begins. */
const confirmedEarly = [...taskStarts, "request_calibrate", "request_enter_videomimic"];

/** What the robot has not answered yet: it may still begin. Once it has run and runs no more, nothing is to come. */
export type Order = {
  title: string;
  /** To which robot. */
  accid: string;
  sentAt: number;
  stage: "pending" | "running";
  /** Nobody wants it any more: this ends it, should the robot begin all the same. */
  endLate?: () => Promise<unknown>;
};
const removeOrder = (settled: Order) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter((order) => order !== settled) }));

/** These only get the robot ready: whoever leaves then, wants nothing to begin. */
export const preparations = ["request_set_walk_mode", "request_set_motion_engine", "request_enter_teaching"];
/** Whether the robot does what it was told. What somebody else has it do meanwhile is none of this order's. */
function isCarriedOut({ title }: Order, robot: Reported) {
  if (title === "request_standup") return isStandingUp(robot);
  if (title === "request_calibrate") return isCalibrating(robot);
  return isPerforming(robot) && !preparations.includes(title);
}

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const orders = useHand.getState().orders.filter(({ accid }) => accid === robot.accid);
  const isUp = getsUpByItself(robot, before) && robot.robotStatus !== "Walk" && orders.every(({ endLate }) => endLate);
  // One that gets up unasked is in somebody else's hands.
  const isRaised = isStandingUp(robot) && orders.every(({ title }) => title !== "request_standup");
  for (const order of orders) {
    const begins = order.stage === "pending" && (isUp || isCarriedOut(order, robot));
    if (begins && performance.now() < order.sentAt + LATE_MS)
      order.endLate?.().catch((error) => console.warn("[hand] not ended again", error));
    if (isCarriedOut(order, robot)) order.stage = "running";
    if (order.stage === "running" ? !isInMotion(robot) : order.endLate && isRaised) removeOrder(order);
  }
});

/** What the robot does not report itself: whether it may still begin, and that it has begun. */
export const mayBegin = (titles: string[]) => useHand.getState().orders.some(({ title }) => titles.includes(title));
export const removeOrders = (titles: string[]) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter(({ title }) => !titles.includes(title)) }));

export function trackOrder(title: string, reply: Promise<RobotMessage>) {
  const { accid } = robotNow();
  const order: Order = { title, accid, sentAt: performance.now(), stage: "pending" };
  useHand.setState(({ orders }) => ({ orders: [...orders, order] }));
  const settleAfter = (ms: number) => setTimeout(() => removeOrder(order), ms);
  const agreedMs = confirmedEarly.includes(title) ? LATE_MS : REPORT_MS;
  // With the link, only the answer is lost: by then the robot reports what it does.
  reply.then(
    ({ data }) => (isRefusal(data) ? removeOrder(order) : settleAfter(agreedMs)),
    () => settleAfter(ENTERING_MS),
  );
  return order;
}

/** For what puts a robot right that nobody holds. */
export const linkWithoutHold: Link = {
  sendAndWait(message, ...options) {
    const reply = link.sendAndWait(message, ...options);
    trackOrder(message.title, reply);
    expireOrders();
    return reply;
  },
  sendMessage: (text) => link.sendMessage(text),
};

/** Once their job is over, orders may still begin for so long. Some robots never answer what nobody waits for. */
export function expireOrders() {
  for (const order of useHand.getState().orders) setTimeout(() => removeOrder(order), LATE_MS);
}
/** After a stop or an exit: what the robot begins only now is ended likewise. */
export function endLateOrders(end: Order["endLate"] = () => robotApi.requestDamping()) {
  for (const order of useHand.getState().orders) order.endLate = end;
  expireOrders();
}

/** From now on, the robot may begin what a newer job wants. */
export function allowLateOrders() {
  for (const order of useHand.getState().orders) order.endLate = undefined;
}

/** Answers to older holds count until the next one begins. */
let listening = new AbortController();
export const answerSignal = () => listening.signal;
export function ignoreOldAnswers() {
  listening.abort();
  listening = new AbortController();
  expireOrders();
}
