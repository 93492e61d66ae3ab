import { isAccepted, robotApi, type RobotMessage, useRobotStore } from "@/robot-link";

import { ENTERING_MS, isInMotion, isRising } from "./modes";
import { useHand } from "./useHand";

/** Some answer before they begin: by then, a robot has told of what it has agreed to. */
export const REPORT_MS = 1_000;
/** So long after an order, it is that one which the robot begins. A calibration may take as long. */
const LATE_MS = 10_000;

/** What the robot has not answered yet: it may still begin. Once it has run and runs no more, nothing is to come. */
export type Order = {
  title: string;
  sentAt: number;
  hasRun: boolean;
  /** Nobody wants it any more: this ends it, should the robot begin all the same. */
  end?: () => Promise<unknown>;
};
const settle = (settled: Order) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter((order) => order !== settled) }));

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const isMoving = isInMotion(robot);
  for (const order of useHand.getState().orders) {
    // Also somebody at its gamepad may stand a stopped robot up.
    const isAtIt = isMoving && (!isRising(robot) || order.title === "request_standup");
    const isLate = Date.now() < order.sentAt + LATE_MS && robot.accid === before.accid;
    if (isAtIt && !order.hasRun && isLate)
      order.end?.().catch((error) => console.warn("[hand] not ended again", error));
    order.hasRun ||= isAtIt;
    if (order.hasRun && !isMoving) settle(order);
  }
});

export function followOrder(title: string, reply: Promise<RobotMessage>) {
  const order: Order = { title, sentAt: Date.now(), hasRun: false };
  useHand.setState(({ orders }) => ({ orders: [...orders, order] }));
  const settleAfter = (ms: number) => setTimeout(() => settle(order), ms);
  const agreedMs = title === "request_calibrate" ? LATE_MS : REPORT_MS;
  // With the link, only the answer is lost: by then the robot reports what it does.
  reply.then(
    ({ data }) => (isAccepted(data ?? {}) ? settleAfter(agreedMs) : settle(order)),
    () => settleAfter(ENTERING_MS),
  );
  return order;
}

/** After a stop or an exit: what the robot begins only now is ended likewise. */
export function renounceOrders(end: Order["end"] = () => robotApi.requestDamping()) {
  for (const order of useHand.getState().orders) order.end = end;
}

/** Answers to older holds count until the next one begins. */
let listening = new AbortController();
export const whileHeard = () => listening.signal;
export function forgetOrders() {
  listening.abort();
  listening = new AbortController();
  useHand.setState({ orders: [] });
}
