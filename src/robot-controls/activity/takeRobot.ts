import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { isLimp, isLinkWanted, robotNow, useRobotStore } from "@/robot-link";
import type { Robot } from "@/robot-link/useRobotStore";

import { isTaughtElsewhere, mayEndTeaching } from "../mayEndTeaching";
import { createStopSliderSwitch, requireStopSlider } from "../stop/requireStopSlider";
import { untilStopsAreReported, useStops } from "../stop/stops";
import { createHold, type Hold, type Job } from "./hold";
import { cancelLeavingMode, leaveMode } from "./leaveMode";
import { cancelMissions, endMissions } from "./missions";
import { isInMotion, isInShow, modes } from "./modes";
import { endLateOrders, ignoreOldAnswers } from "./orders";
import { isFree, useActivity } from "./useActivity";

/*
 * Who moves the robot? `useActivity` remembers three things. While there is one, all screens have a stop slider.
 *
 *            what it is                                                  its stages              file
 *   hold     the right of one job to move the robot                      ready, asked, begun     hold.ts
 *   order    a command that the robot carries out, or may still start    pending, running        orders.ts
 *   mission  a smart task or a tour, which the robot runs by itself      pending, running, over  missions.ts
 *
 * A stop ends all three, including what the robot starts only after the stop. A new hold ends the last one and all
 * missions, including those that others have started.
 */

/** In milliseconds: how long a robot that was moving when the link was lost keeps its stop slider. */
const LOST_MS = 30_000;
// A lost link resets the reported state. Without this, the stop slider of a moving robot would disappear at once.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (!before.isConnected || robot.isConnected || !isInMotion(before)) return;
  const isKnown = ({ robot }: { robot: Robot }) => robot.hasReported || !isLinkWanted(robot);
  void until(useRobotStore, isKnown, LOST_MS).then(requireStopSlider());
});

const switchSlider = createStopSliderSwitch();
function updateSlider() {
  const activity = useActivity.getState();
  // The app keeps the link while there is a stop slider. Without the link, an unanswered stop could not be sent again.
  const isStopping = useStops.getState().unanswered > 0;
  const isBusy = !isFree(activity) || activity.orders.length > 0 || activity.missions.length > 0;
  switchSlider(isStopping || isBusy || isInMotion(robotNow()));
}
for (const store of [useActivity, useRobotStore, useStops]) store.subscribe(updateSlider);

function endEverything(why: "stop" | "limp") {
  cancelLeavingMode();
  endLateOrders();
  endMissions(why);
  useActivity.getState().hold?.end(why);
}
useStops.subscribe(({ unanswered, done }, before) => {
  // A stop and an exit also end the missions. This does not wait for the robot's answer.
  if (unanswered > before.unanswered) endMissions("exit");
  if (done > before.done) endEverything("stop");
});
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (!isLimp(robot)) return;
  // To leave its mode, the robot would have to get up.
  cancelLeavingMode();
  // A robot that was limp when the app connected to it has not been stopped. On its way up, a limp robot may change from
  // one limp state to the other.
  if (isLimp(before) || !before.robotStatus) return;
  const { isReportDue, unanswered } = useStops.getState();
  // If the report of a stop is still due, this is that report. The stop itself has already ended everything.
  if (!isReportDue) endEverything(unanswered > 0 ? "stop" : "limp");
});

// After a dance or an imitation, the robot cannot be driven until it leaves its mode. So the app makes it leave, even if
// something else has started the performance, or the app was restarted meanwhile.
useRobotStore.subscribe(({ robot }) => {
  if (isInShow(robot) && isFree(useActivity.getState())) leaveMode(robot.accid);
});

/**
 * Gives a job the right to move the robot. Before that, the last job ends, and the robot leaves the teaching mode. If
 * this app has not started the teaching, the user is asked first. The hold ends together with the flow of the job. While
 * the user is in another app, no job gets a hold.
 */
export async function takeRobot(step: Step, job: Job = {}): Promise<Hold> {
  // Without a question, the hold begins at once: the user may leave the screen in the next moment.
  const isRefused = isTaughtElsewhere() && !(await step(mayEndTeaching()));
  if (isRefused || isAppLeft()) {
    job.onEnd?.("left");
    step.stop();
    return new Promise(() => {});
  }
  const hold = createHold(job, step.stop);
  cancelMissions("taken");
  step.atEnd(() => hold.end("over"));
  // Without a link, the commands of this hold fail at once. If they waited for the link, the robot would later move
  // unexpectedly.
  const robot = robotNow();
  if (!robot.isConnected) return hold;
  if (modes.teaching.isIn(robot) && !job.keepsMode && !useActivity.getState().isLeavingMode) leaveMode(robot.accid);
  await step(Promise.race([untilReady(), pause(READY_MS)]));
  await step(untilRouteEnds());
  untilRouteEnds = atOnce;
  cancelLeavingMode();
  ignoreOldAnswers();
  return hold;
}

/**
 * Takes the robot without waiting, for jobs such as driving with the pads. The robot stays in its mode, and a paused
 * tour stays paused.
 */
export function takeAtOnce(job: Job = {}): Hold {
  const hold = createHold(job, () => {});
  cancelMissions("taken", ({ isWaiting }) => !isWaiting?.());
  ignoreOldAnswers();
  return hold;
}

/**
 * Ends the hold if the robot has not begun to move. Called when the user leaves a screen, or something covers it: see
 * `useLeaveRobot`.
 */
export const leaveRobot = () => void useActivity.getState().hold?.end("left");

/** In milliseconds: how long a new hold waits for the unfinished work of the last one. */
const READY_MS = 10_000;
async function untilReady() {
  await untilStopsAreReported();
  await until(useActivity, ({ isLeavingMode }) => !isLeavingMode);
  await lastWork;
}

let lastWork: Promise<unknown> = Promise.resolve();
/** The next hold waits for this work, such as sending a file to the robot, but not longer than `READY_MS`. */
export function finishBeforeNextHold<Result>(work: Promise<Result>) {
  lastWork = Promise.allSettled([lastWork, work]);
  return work;
}

const atOnce = () => Promise.resolve();
let untilRouteEnds = atOnce;
/** The next hold waits until the robot has stopped walking its route, however long that takes. */
export const delayNextHold = (untilEnd: () => Promise<void>) => void (untilRouteEnds = untilEnd);
