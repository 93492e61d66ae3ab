import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { hasReported, isRefusal, robotNow, useRobotStore } from "@/robot-link";
import { createRobotApi, type Moves } from "@/robot-link/robotApi";

import { untilStopsAreReported } from "../stop/stops";
import { isInShow, isRunning, LEAVING_MS, type Mode, modes } from "./modes";
import { linkWithoutHold, REPORT_DELAY_MS } from "./orders";
import { isTaughtHere } from "./taughtRobot";
import { isFree, isOnMission, useActivity } from "./useActivity";

/**
 * In milliseconds. After a longer gap in the link, a robot that has finished stays in its mode: the person who has
 * reconnected it stands next to it, and does not expect it to move.
 */
const AWAY_MS = 60_000;
/**
 * In milliseconds. A robot that has finished is checked once more after this time, since some robots then leave their
 * mode by themselves.
 */
const POLL_MS = 1_000;
/** In milliseconds: how long a robot may take to stand up after it has left its mode. */
const STANDING_UP_MS = 3_000;

/**
 * The app tells the robot at most this many times to leave its mode. The robot may refuse, or not receive the command.
 */
const TRIES = 2;

const flow = createFlow((isLeavingMode) => useActivity.setState({ isLeavingMode }));
/**
 * Makes the robot leave its mode when it has finished performing: in the mode, the user could not drive it. The next
 * job waits until the robot has left. `entered`: the mode that the robot was told to enter. Several modes look the same
 * in the robot's reports, but end with different commands.
 */
export const leaveMode = (accid: string, entered?: Mode) => flow.run(leaveWhenDone, accid, entered);
export const cancelLeavingMode = flow.stop;

// The robot may be performing something that this app has not started, or has started before its restart.
useRobotStore.subscribe(({ robot }) => {
  if (isInShow(robot) && isFree(useActivity.getState())) leaveMode(robot.accid);
});

/**
 * Makes the robot leave the mode at once. Resolves to the robot's answer, or to undefined if the robot reports first
 * that it walks.
 */
export async function leaveModeNow(mode: Mode, robot: Moves) {
  // The robot refuses to leave a mode that it is still entering.
  await until(useRobotStore, ({ robot }) => mode.isIn(robot), REPORT_DELAY_MS);
  const walks = until(useRobotStore, ({ robot }) => robot.robotStatus === "Walk").then(() => undefined);
  const reply = await Promise.race([mode.leave(robot), walks]);
  if (!reply || !isRefusal(reply.data)) await until(useRobotStore, ({ robot }) => !mode.isIn(robot), REPORT_DELAY_MS);
  return reply;
}

async function leaveWhenDone(step: Step, accid: string, entered?: Mode) {
  step.atEnd(useRobotStore.subscribe(({ robot }) => robot.accid === accid || step.stop()));
  // The robot may not have begun its latest order yet, such as entering the mode.
  await step(until(useActivity, ({ orders }) => orders.length === 0));
  for (let tries = 0; tries < TRIES; tries++) {
    if (!(await step(untilPerformed(step)))) return;
    const mode = modeNow(entered);
    if (!mode) break;
    mode.leave(createRobotApi(linkWithoutHold).boundTo(step)).catch(() => {});
    // The robot's report counts, since its answer may be lost.
    if (await step(until(useRobotStore, ({ robot }) => robot.hasReported && !mode.isIn(robot), LEAVING_MS))) break;
  }
  await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", STANDING_UP_MS));
}

/** The mode that the robot has to leave, if any. */
function modeNow(entered?: Mode) {
  // If this app has not started the teaching, a person may be holding the robot's arms.
  if (modes.teaching.isIn(robotNow())) return isTaughtHere() ? modes.teaching : undefined;
  if (entered?.isIn(robotNow())) return entered;
  return modes.choreography.isIn(robotNow()) ? modes.choreography : undefined;
}

/** Whether the robot has finished performing. While the user is in another app, the robot must not move. */
const canLeave = () =>
  robotNow().hasReported && !isRunning(robotNow()) && !isOnMission(useActivity.getState()) && !isAppLeft();

/** Waits until the robot can leave its mode. Resolves to false if the robot is out of reach for too long. */
async function untilPerformed(step: Step) {
  for (;;) {
    if (!(await step(until(useRobotStore, hasReported, AWAY_MS)))) return false;
    const hasFinished = canLeave();
    await step(pause(POLL_MS));
    await step(untilStopsAreReported());
    if (hasFinished && canLeave()) return true;
  }
}
