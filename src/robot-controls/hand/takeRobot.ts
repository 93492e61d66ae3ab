import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

import { useStops } from "../stop/stops";
import { createNeed } from "../stop/stopsInSight";
import { type Hold, type Job, seize, useHand } from "./hold";
import { leaveModes, stayInModes, useLeaving, walkAgain } from "./leaveModes";
import { isImitating, isInMotion, modes } from "./modes";
import { forgetOrders, useOrders } from "./orders";

const PATIENCE_MS = 10_000;
const robotNow = () => useRobotStore.getState().robot;

const need = createNeed();
/** Every screen has a stop as long as the app moves the robot, or may have it move, or it moves by its own account. */
function look() {
  const isOrdered =
    !!useHand.getState().hold || useLeaving.getState().isLeaving || useOrders.getState().open.length > 0;
  need(isOrdered || isInMotion(robotNow()));
}
for (const store of [useHand, useLeaving, useOrders, useRobotStore]) store.subscribe(look);

useRobotStore.subscribe(({ robot }) => {
  if (robot.robotStatus === "Damped") return stayInModes();
  // With a hold, that one sees to it.
  if (isImitating(robot) && !useHand.getState().hold && !useLeaving.getState().isLeaving)
    leaveModes(robot.accid, [{ mode: modes.imitation, hasArrived: true, sentAt: 0 }]);
});
useStops.subscribe(({ done }, before) => void (done > before.done && stayInModes()));

/**
 * Whoever wants to move the robot takes it into his hand. The last holder sends nothing from then on, and what he has
 * left behind is put right first. The hold ends with its flow, and the flow with its hold.
 */
export async function takeRobot(step: Step, job: Job = {}): Promise<Hold> {
  const hold = seize(job, step.stop);
  step.atEnd(() => hold.end("over"));
  walkAgain();
  await step(Promise.race([untilPutRight(), pause(PATIENCE_MS)]));
  await step(standing);
  stayInModes();
  forgetOrders();
  return hold;
}

let standing: Promise<unknown> = Promise.resolve();
/** Nobody takes a robot that still walks its route, however long it does not give that up. */
export const waitUntilStanding = (stands: Promise<unknown>) => void (standing = stands);

let works: Promise<unknown> = Promise.resolve();
/** Whoever takes the robot next begins behind this work, such as a file on its way to the robot. */
export function beforeNext<Result>(work: Promise<Result>) {
  works = Promise.allSettled([works, work]);
  return work;
}
async function untilPutRight() {
  // Until it has reported, a robot that was just stopped seems to stand.
  await until(useStops, ({ unanswered, isReportDue }) => unanswered === 0 && !isReportDue);
  await until(useLeaving, ({ isLeaving }) => !isLeaving);
  await works;
}

/** For a robot that walks already, on a route or under a thumb, which cannot wait: there is nothing to put right first. */
export function takeAtOnce(job: Job = {}): Hold {
  const { hold: last } = useHand.getState();
  const hold = seize(job, () => {}, last?.isWaiting() ? last : undefined);
  stayInModes();
  forgetOrders();
  return hold;
}

/** When a screen is left or covered, what the robot has not begun, it never does: see `useLeaveRobot`. */
export const leaveRobot = () => void useHand.getState().hold?.end("left");
