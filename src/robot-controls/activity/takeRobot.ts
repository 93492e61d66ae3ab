import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { robotNow, useRobotStore } from "@/robot-link";

import { mayEndTeaching } from "../mayEndTeaching";
import { untilStopsAreReported } from "../stop/stops";
import "./endActivity";
import { createHold, type Hold, type Job } from "./hold";
import { cancelLeavingMode, leaveMode } from "./leaveMode";
import { cancelMissions } from "./missions";
import { isInShow } from "./modes";
import { ignoreOldAnswers } from "./orders";
import "./stopSliderSwitch";
import { isTaughtElsewhere, isTeaching } from "./taughtRobot";
import { isFree, useActivity } from "./useActivity";

/*
 * Who moves the robot? `useActivity` remembers three things. While there is one, all screens have a stop slider.
 *
 *   hold     the right of one job to move the robot                      hold.ts
 *   order    a command that the robot has received, but not begun yet    orders.ts
 *   mission  a smart task or a tour, which the robot runs by itself      missions.ts
 *
 * A stop ends all three, including what the robot starts only after the stop: see `endActivity.ts`. A new hold ends the
 * previous one and all missions, including those that others have started.
 */

// After a dance or an imitation, the robot cannot be driven until it leaves its mode. So the app makes it leave, even if
// something else has started the performance, or the app was restarted meanwhile.
useRobotStore.subscribe(({ robot }) => {
  if (isInShow(robot) && isFree(useActivity.getState())) leaveMode(robot.accid);
});

/** In milliseconds: how long a new hold waits until the robot has finished what it did before. */
const READY_MS = 10_000;

/**
 * Gives a job the right to move the robot. Before that, the previous job ends, and the robot leaves the teaching mode. If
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
  step.atEnd(() => hold.end("over"));
  cancelMissions("taken");
  // Without a link, the commands of this hold fail at once. If they waited for the link, the robot would later move
  // unexpectedly.
  if (!robotNow().isConnected) return hold;
  if (isTeaching() && !job.keepsMode && !useActivity.getState().isLeavingMode) leaveMode(robotNow().accid);
  await step(Promise.race([untilReady(), pause(READY_MS)]));
  // A robot that walks its route is not ready, however long it takes to end its tour.
  await step(until(useActivity, ({ missions }) => !missions.some(({ kind }) => kind === "route")));
  cancelLeavingMode();
  ignoreOldAnswers();
  return hold;
}

async function untilReady() {
  await untilStopsAreReported();
  await until(useActivity, ({ isLeavingMode }) => !isLeavingMode);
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
