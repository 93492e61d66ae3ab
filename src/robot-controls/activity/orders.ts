import { isRefusal, robotApi, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { Link } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { getsUpByItself, isCalibrating, isPerforming, isStandingUp, modes } from "./modes";
import { orderKindOf } from "./orderKinds";
import { useActivity } from "./useActivity";

/**
 * A command that the robot has not begun yet, as far as the app knows. The robot may begin it late, even after a stop.
 * The app forgets it when the robot has begun, has refused, or can no longer begin.
 */
export type Order = {
  title: string;
  /** The id of the robot that has received the order. */
  accid: string;
};

/** In milliseconds: how long after its answer a robot may take to report that it has started. */
export const REPORT_DELAY_MS = 1_000;
/** In milliseconds: the longest time between an order and its start. What the robot starts later has another cause. */
const LATE_MS = 10_000;

const forgetOrder = (removed: Order) =>
  useActivity.setState(({ orders }) => ({ orders: orders.filter((order) => order !== removed) }));
/** Call this when the robot has begun one of these commands, but does not report which. It begins the oldest one first. */
export function forgetOldestOrder(titles: string[]) {
  const oldest = useActivity.getState().orders.find(({ title }) => titles.includes(title));
  if (oldest) forgetOrder(oldest);
}
/** Whether the robot has received one of these commands, and may still begin it. */
export const mayBeginLate = (titles: string[]) =>
  useActivity.getState().orders.some(({ title }) => titles.includes(title));

/** Remembers a command that was just sent, until the robot has begun it or can no longer begin it. */
export function trackOrder(title: string, reply: Promise<RobotMessage>) {
  const order: Order = { title, accid: robotNow().accid };
  useActivity.setState(({ orders }) => ({ orders: [...orders, order] }));
  const removeAfter = (ms: number) => setTimeout(() => forgetOrder(order), ms);
  removeAfter(LATE_MS);
  const handleAnswer = ({ data }: RobotMessage) => {
    if (isRefusal(data)) forgetOrder(order);
    else if (!orderKindOf(title).isConfirmedEarly) removeAfter(REPORT_DELAY_MS);
  };
  // If the link is lost, the robot may still carry out the order.
  reply.then(handleAnswer, () => {});
}

/** Whether the robot's report shows that it has begun this order. */
function hasBegun({ title }: Order, robot: Reported) {
  if (title === "request_standup") return isStandingUp(robot);
  if (title === "request_calibrate") return isCalibrating(robot);
  const { isPreparation, startsTask, startsTeaching } = orderKindOf(title);
  if (startsTeaching) return modes.teaching.isIn(robot);
  // A robot that performs something may still be on its previous task. The mission of a task finds out when it begins.
  return isPerforming(robot) && !isPreparation && !startsTask;
}

useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const orders = useActivity.getState().orders.filter(({ accid }) => accid === robot.accid);
  const begun = orders.filter((order) => hasBegun(order, robot));
  begun.forEach(forgetOrder);
  const { endLate } = useActivity.getState();
  if (!endLate || orders.length === 0) return;

  // Since the stop or the exit, the robot has got no new command. If it gets up by itself, it carries out one of its
  // old orders. If it already reports "Walk", a person may have made it stand up between two reports.
  const isGettingUp = getsUpByItself(robot, before) && robot.robotStatus !== "Walk";
  // A robot that has only entered the teaching mode is told to leave it: see `leaveMode.ts`.
  if (isGettingUp || begun.some(({ title }) => !orderKindOf(title).startsTeaching))
    endLate().catch((error) => console.warn("[activity] a late order was not ended", error));
  // Otherwise, a person has made the robot stand up. It must not fall again, even if it now begins an old order.
  else if (isStandingUp(robot) && !isStandingUp(before)) allowLateOrders();
});

/** Call this for a stop or an exit. If the robot begins one of its orders after that, `endLate` ends the order. */
export const forbidLateOrders = (endLate: () => Promise<unknown> = () => robotApi.requestDamping()) =>
  useActivity.setState({ endLate });
/**
 * Old orders are no longer ended after this. Call it if a stop has failed, and before each new command: the reports
 * can't show whether the robot starts an old or a new order.
 */
export const allowLateOrders = () => useActivity.setState({ endLate: undefined });

let answers = new AbortController();
/** The signal for the commands of a hold. It is aborted when the next hold begins, so that late answers are ignored. */
export const answerSignal = () => answers.signal;
export function ignoreOldAnswers() {
  answers.abort();
  answers = new AbortController();
}

/** Sends a command that may move the robot, and tracks it. */
export const sendOrder: Link["sendAndWait"] = (message, ...options) => {
  const reply = link.sendAndWait(message, ...options);
  trackOrder(message.title, reply);
  return reply;
};
/** For the commands that make the robot leave a mode after a hold. */
export const linkWithoutHold: Link = { sendAndWait: sendOrder, sendMessage: (text) => link.sendMessage(text) };
