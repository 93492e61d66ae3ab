import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { toastApi } from "@/core/overlays/toastApi";
import { isAppLeft } from "@/platform/onAppLeft";
import { robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { mayEndTeaching } from "../mayEndTeaching";
import { untilStopsAreReported } from "../stop/stops";
import "./endActivity";
import { createHold, type Hold, type JobOptions } from "./hold";
import { cancelLeavingMode, leaveMode } from "./leaveMode";
import { cancelKnownMissions } from "./missions";
import { ignoreOldAnswers } from "./orders";
import "./stopSliderSwitch";
import { adoptTeaching, isTaughtElsewhere, isTeachingHere } from "./taughtRobot";
import { isEndingMission, useActivity } from "./useActivity";

/*
 * Who moves the robot? `useActivity` remembers four things. While there is one, all screens have a stop slider.
 *
 *   hold     the right of one job to move the robot                      hold.ts
 *   order    a command that the robot has received, but not begun yet    orders.ts
 *   mission  a smart task or a tour, which the robot runs by itself      missions.ts
 *   leaving  after a dance or a teaching, the robot leaves its mode      leaveMode.ts
 *
 * A stop ends all four, including what the robot starts only after the stop: see `endActivity.ts`. A new hold ends the
 * previous one and all missions, including those that others have started.
 */

/** In milliseconds: how long a new job waits until the robot has ended its mission and left its mode. */
const READY_MS = 10_000;

/**
 * Gives a job the right to move the robot. Before that, the previous job ends, and the robot leaves the teaching mode.
 * If this app has not started the teaching, the user is asked first. The hold ends together with the flow of the job.
 * While the user is in another app, no job gets a hold.
 */
export async function takeRobot(step: Step, job: JobOptions = {}): Promise<Hold> {
  const isRefused = isTaughtElsewhere() && !(await step(mayEndTeaching()));
  // After the user has agreed, this teaching is ended like the app's own.
  if (!isRefused && isTaughtElsewhere()) adoptTeaching();
  if (isRefused || isAppLeft()) {
    job.onEnd?.("left");
    step.stop();
    return new Promise(() => {});
  }
  const hold = createHold(job, step.stop);
  step.atEnd(() => hold.end("over"));
  cancelKnownMissions("taken");
  // Without a link, the commands of this hold fail at once. If they waited for the link, the robot would later move
  // unexpectedly.
  if (!robotNow().isConnected) return hold;
  if (isTeachingHere() && !job.keepsMode) leaveMode(robotNow().accid);
  await step(Promise.race([untilReady(), pause(READY_MS)]));
  if (isEndingMission(useActivity.getState())) {
    toastApi.info(i18n.t("common.robotRunning"));
    hold.endIfPreparing();
    return hold;
  }
  // If the robot has not left its mode in time, the app no longer tells it to: from here, only the job gives commands.
  cancelLeavingMode();
  ignoreOldAnswers();
  return hold;
}

async function untilReady() {
  await untilStopsAreReported();
  await until(useActivity, (activity) => !activity.isLeavingMode && !isEndingMission(activity));
}

/**
 * Takes the robot without waiting, for jobs such as driving with the pads. This does not end a teaching, and a paused
 * tour stays paused.
 */
export function takeAtOnce(job: JobOptions = {}): Hold {
  const hold = createHold(job, () => {});
  cancelKnownMissions("taken", ({ isWaiting }) => !isWaiting?.());
  ignoreOldAnswers();
  return hold;
}

/**
 * Ends the hold if the robot was not told to move yet. Called when the user leaves a screen, or something covers it: see
 * `useEndJobOnLeave`.
 */
export const endPreparingJob = () => void useActivity.getState().hold?.endIfPreparing();
