import { create } from "zustand";

import { isAccepted, type RobotMessage, useRobotStore } from "@/robot-link";

import { ENTERING_MS, isRunning } from "./modes";

/** Some answer before they begin: by then, a robot has told of what it has agreed to. */
export const REPORT_MS = 1_000;

type Order = { hasRun: boolean };

/** What the robot has not answered yet: it may still begin. Once it has run and runs no more, nothing is to come. */
export const useOrders = create<{ open: Order[] }>(() => ({ open: [] }));
const settle = (settled: Order) => useOrders.setState(({ open }) => ({ open: open.filter((one) => one !== settled) }));

useRobotStore.subscribe(({ robot }) => {
  for (const order of useOrders.getState().open) {
    if (isRunning(robot)) order.hasRun = true;
    else if (order.hasRun) settle(order);
  }
});

export function followOrder(reply: Promise<RobotMessage>) {
  const order = { hasRun: false };
  useOrders.setState(({ open }) => ({ open: [...open, order] }));
  // With the link, only the answer is lost: by then the robot reports what it does.
  reply.then(
    ({ data }) => (isAccepted(data ?? {}) ? setTimeout(() => settle(order), REPORT_MS) : settle(order)),
    () => setTimeout(() => settle(order), ENTERING_MS),
  );
  return order;
}

/** Answers to older holds count until the next one begins. */
let listening = new AbortController();
export const whileHeard = () => listening.signal;
export function forgetOrders() {
  listening.abort();
  listening = new AbortController();
  useOrders.setState({ open: [] });
}
