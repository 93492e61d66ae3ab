import { isRefusal, robotApi, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import type { Link } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { ENTERING_MS, getsUpByItself, isCalibrating, isInMotion, isPerforming, isStandingUp } from "./modes";
import { useHand } from "./useHand";

/**
 * A command to the robot that is not finished yet. The robot may start it late, even after a stop, so the app remembers
 * it until the robot has refused it, has finished it, or can no longer start it.
 */
export type Order = {
  title: string;
  /** The id of the robot that has received the order. */
  accid: string;
  sentAt: number;
  /** "pending": the robot may still start it. */
  stage: "pending" | "running";
};

/** In milliseconds: how long after its answer a robot may take to report that it has started. */
export const REPORT_MS = 1_000;
/** In milliseconds: the longest time between an order and its start. What the robot starts later has another cause. */
const LATE_MS = 10_000;

/** Commands that start a smart task. The robot confirms them when it starts, or earlier. */
export const taskStarts = ["request_workflow_run", "request_workflow_task_run"];
/** Commands that the robot confirms long before it starts. It confirms all others when it has finished. */
const confirmedEarly = [...taskStarts, "request_calibrate", "request_enter_videomimic"];
/** Commands that only prepare the robot for a job. A job that has sent nothing else ends when the user leaves. */
export const preparations = ["request_set_walk_mode", "request_set_motion_engine", "request_enter_teaching"];

const removeOrder = (removed: Order) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter((order) => order !== removed) }));
/** Call this when the robot has started the commands, and does not report that itself. */
export const removeOrders = (titles: string[]) =>
  useHand.setState(({ orders }) => ({ orders: orders.filter(({ title }) => !titles.includes(title)) }));
/** Whether the robot may still start one of these commands. */
export const mayBegin = (titles: string[]) => useHand.getState().orders.some(({ title }) => titles.includes(title));

/** Remembers a command that was just sent. */
export function trackOrder(title: string, reply: Promise<RobotMessage>) {
  const { accid } = robotNow();
  const order: Order = { title, accid, sentAt: performance.now(), stage: "pending" };
  useHand.setState(({ orders }) => ({ orders: [...orders, order] }));
  const removeAfter = (ms: number) => setTimeout(() => removeOrder(order), ms);
  reply.then(
    ({ data }) => {
      if (isRefusal(data)) removeOrder(order);
      else removeAfter(confirmedEarly.includes(title) ? LATE_MS : REPORT_MS);
    },
    // If the link is lost, the robot may still carry out the order. Within this time, its reports show whether it does.
    () => removeAfter(ENTERING_MS),
  );
}

function isCarriedOut({ title }: Order, robot: Reported) {
  if (title === "request_standup") return isStandingUp(robot);
  if (title === "request_calibrate") return isCalibrating(robot);
  return isPerforming(robot) && !preparations.includes(title);
}

// Compares each report of the robot with its orders, and ends what the robot starts after a stop or an exit.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const { orders: all, endLate } = useHand.getState();
  const orders = all.filter(({ accid }) => accid === robot.accid);
  // A stopped robot that gets up does not report which order it carries out. If it already reports "Walk", a person may
  // have made it stand up between two reports.
  const isGettingUp = !!endLate && getsUpByItself(robot, before) && robot.robotStatus !== "Walk";
  // A stopped robot that stands up without an order does so for a person. Its next movement does not come from an old
  // order.
  const isHelpedUp = !!endLate && isStandingUp(robot) && orders.every(({ title }) => title !== "request_standup");
  const isStarted = (order: Order) =>
    order.stage === "pending" &&
    performance.now() < order.sentAt + LATE_MS &&
    (isGettingUp || isCarriedOut(order, robot));
  if (orders.some(isStarted)) endLate?.().catch((error) => console.warn("[hand] a late order was not ended", error));
  for (const order of orders) {
    if (isCarriedOut(order, robot)) order.stage = "running";
    if (order.stage === "running" ? !isInMotion(robot) : isHelpedUp) removeOrder(order);
  }
});

/** Call this for a stop or an exit. If the robot starts one of its orders after that, `endLate` ends the order. */
export function endLateOrders(endLate: () => Promise<unknown> = () => robotApi.requestDamping()) {
  useHand.setState({ endLate });
  expireOrders();
}
/**
 * Call this if a stop has failed, and before each new command. From then on, the reports can't show whether the robot
 * starts an old or a new order, so old orders are no longer ended.
 */
export const allowLateOrders = () => useHand.setState({ endLate: undefined });
/** Call this when a job has ended. It removes the orders after a while, even if the robot never answers them. */
export function expireOrders() {
  for (const order of useHand.getState().orders) setTimeout(() => removeOrder(order), LATE_MS);
}

let answers = new AbortController();
/**
 * Sent along with the commands of a hold. It is aborted when the next hold begins, so that late answers are ignored.
 */
export const answerSignal = () => answers.signal;
export function ignoreOldAnswers() {
  answers.abort();
  answers = new AbortController();
  expireOrders();
}

/** Sends commands that make the robot leave a mode after a hold. They are tracked as orders, too. */
export const linkWithoutHold: Link = {
  sendAndWait(message, ...options) {
    const reply = link.sendAndWait(message, ...options);
    trackOrder(message.title, reply);
    expireOrders();
    return reply;
  },
  sendMessage: (text) => link.sendMessage(text),
};
