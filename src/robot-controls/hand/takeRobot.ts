import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { robotNow, useRobotStore } from "@/robot-link";

import { untilStopsAreSeen, useStops } from "../stop/stops";
import { createStopSwitch } from "../stop/requireStop";
import { cancelMissions } from "./missions";
import { type Hold, type Job, createHold } from "./hold";
import { exitMode, cancelModeExit, exitOldMode } from "./exitMode";
import { isImitating, isInMotion } from "./modes";
import { rememberMode } from "./enteredModes";
import { ignoreOldAnswers, endLateOrders } from "./orders";
import { isFree, useHand } from "./useHand";

const PATIENCE_MS = 10_000;

const need = createStopSwitch();
/** Every screen has a stop as long as the app moves the robot, or may have it move, or it moves by its own account. */
function look() {
  const hand = useHand.getState();
  need(!isFree(hand) || hand.orders.length > 0 || hand.missions.length > 0 || isInMotion(robotNow()));
}
for (const store of [useHand, useRobotStore]) store.subscribe(look);

/** After a stop, nobody wants what the robot does, or may still begin. */
function endAll(why: "stop" | "limp") {
  cancelModeExit();
  endLateOrders();
  cancelMissions(why);
  useHand.getState().hold?.end(why);
}
useStops.subscribe(({ unanswered, done }, before) => {
  // Both slides tell the robot to drop its missions, whatever it answers.
  if (unanswered > before.unanswered) cancelMissions("exit");
  if (done > before.done) endAll("stop");
});
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const { isReportDue, unanswered } = useStops.getState();
  if (robot.robotStatus === "Damped") {
    cancelModeExit();
    // A report that is still due tells of a stop that has ended everything already.
    if (before.robotStatus !== "Damped" && !isReportDue) endAll(unanswered > 0 ? "stop" : "limp");
  }
  const hand = useHand.getState();
  // A hold leads the robot out of its mode by itself.
  if (isImitating(robot) && !hand.hold && !hand.isExitingMode) {
    rememberMode(robot.accid, "imitation");
    if (isFree(hand)) exitMode(robot.accid);
  }
});

/**
 * Whoever wants to move the robot takes it into his hand. The last holder sends nothing from then on, and what he has
 * left behind is put right first. The hold ends with its flow, and the flow with its hold. While the user is in another
 * app, nobody gets one.
 */
export async function takeRobot(step: Step, job: Job = {}): Promise<Hold> {
  if (isAppLeft()) {
    job.onEnd?.("left");
    step.stop();
    return new Promise(() => {});
  }
  const hold = createHold(job, step.stop);
  cancelMissions("taken");
  step.atEnd(() => hold.end("over"));
  // Out of reach, it refuses at once: nobody expects it to obey once it is back.
  if (!robotNow().isConnected) return hold;
  exitOldMode(job.keepsMode);
  await step(Promise.race([untilPutRight(), pause(PATIENCE_MS)]));
  await step(untilItStands());
  untilItStands = atOnce;
  cancelModeExit();
  ignoreOldAnswers();
  return hold;
}

const atOnce = () => Promise.resolve();
let untilItStands = atOnce;
/** Nobody takes a robot that still walks its route, however long it does not give that up. */
export const delayNextHold = (until: () => Promise<void>) => void (untilItStands = until);

let works: Promise<unknown> = Promise.resolve();
/** Whoever takes the robot next begins behind this work, such as a file on its way to the robot. */
export function finishBeforeNextHold<Result>(work: Promise<Result>) {
  works = Promise.allSettled([works, work]);
  return work;
}
async function untilPutRight() {
  await untilStopsAreSeen();
  await until(useHand, ({ isExitingMode }) => !isExitingMode);
  await works;
}

/** For a robot that walks already, on a route or under a thumb, which cannot wait: there is nothing to put right first. */
export function takeAtOnce(job: Job = {}): Hold {
  const hold = createHold(job, () => {});
  cancelMissions("taken", ({ isWaiting }) => !isWaiting?.());
  cancelModeExit();
  ignoreOldAnswers();
  return hold;
}

/** When a screen is left or covered, what the robot has not begun, it never does: see `useLeaveRobot`. */
export const leaveRobot = () => void useHand.getState().hold?.end("left");
