import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { withTimeout } from "@/platform/withTimeout";
import { hasReported, robotNow, useRobotStore } from "@/robot-link";
import { getSilenceMs } from "@/robot-link/link";
import { createRobotApi } from "@/robot-link/robotApi";

import { untilStopsAreReported } from "../stop/stops";
import { modeNameOf, modeOf, rememberMode } from "./enteredModes";
import { ENTERING_MS, isRunning, LEAVING_MS, type ModeName, modes } from "./modes";
import { linkWithoutHold } from "./orders";
import { useHand } from "./useHand";

/**
 * In milliseconds. After a longer gap in the link, a person reconnects the robot. That person stands next to the robot,
 * and does not expect it to move.
 */
export const AWAY_MS = 60_000;
/** In milliseconds. Another tablet needs longer than this to end a teaching and to begin a new one. */
export const TAKEOVER_MS = 5_000;
/**
 * The robot was connected for the first time or after a long gap, and has performed nothing since. The app then leaves
 * it in its mode.
 */
let isLeftAlone = true;
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (!before.isConnected && robot.isConnected) isLeftAlone = getSilenceMs() > AWAY_MS;
  if (isRunning(robot)) isLeftAlone = false;
  const isBack = robot.hasReported && !before.hasReported && getSilenceMs() > TAKEOVER_MS;
  // After a long gap in the link, another tablet may be teaching the robot, unless the robot is playing a motion.
  if (isBack && !isRunning(robot) && modeNameOf(robot.accid) === "teaching") rememberMode(robot.accid, undefined);
});

const flow = createFlow((isLeavingMode) => useHand.setState({ isLeavingMode }));
/**
 * Makes the robot leave the mode that it has entered for a job, unless the next hold begins first. `askedAt`: when the
 * robot was told to enter the mode. The robot may still be entering it.
 */
export const leaveMode = (accid: string, askedAt = -Infinity) => flow.run(leaveWhenDone, accid, askedAt);
export const cancelLeavingMode = flow.stop;

/**
 * Call this when the user wants the robot to walk, or to do something in the mode `kept`. A robot that was left alone
 * leaves its old mode only now.
 */
export function leaveOldMode(kept?: ModeName) {
  isLeftAlone = false;
  const robot = robotNow();
  const isInOldMode = robot.isConnected && modeOf(robot) && !(kept && modes[kept].isIn(robot));
  if (isInOldMode && !useHand.getState().isLeavingMode) leaveMode(robot.accid);
}
/**
 * Like `leaveOldMode`, for actions that are offered only while the robot walks. Waits a few seconds until the robot has
 * left the mode. If another tablet has left the robot in dance mode, this ends that mode, too.
 */
export function untilOldModeLeft() {
  const robot = robotNow();
  if (!modeOf(robot) && modes.choreography.isIn(robot)) rememberMode(robot.accid, "choreography");
  leaveOldMode();
  return until(useHand, ({ isLeavingMode }) => !isLeavingMode, STANDING_UP_MS);
}

/** In milliseconds: how long a robot may take to stand up after it has left its mode. */
const STANDING_UP_MS = 3_000;

/** Relies on the robot's reports only, so it also works if a performance ends late, or after the link was lost. */
async function leaveWhenDone(step: Step, accid: string, askedAt: number) {
  const isBack = until(useRobotStore, hasReported, AWAY_MS);
  if (!(await step(isBack)) || isLeftAlone || robotNow().accid !== accid) return;
  // Kept in a variable: the stored name is deleted if the robot leaves the mode between two dances.
  const name = modeNameOf(accid);
  const unsubscribe = useRobotStore.subscribe(({ robot }, { robot: before }) => {
    const isOther = robot.accid && robot.accid !== accid;
    if (isOther) step.stop();
    // If the link is lost, the flow starts again, and waits for the robot.
    else if (!robot.isConnected && !robot.isManualDisconnect && modeOf(before, name)) leaveMode(accid);
  });
  step.atEnd(unsubscribe);

  const enteringMs = Math.max(0, askedAt + ENTERING_MS - performance.now());
  if (name && (await step(until(useRobotStore, ({ robot }) => !!modeOf(robot, name), enteringMs)))) {
    await step(untilPerformed(step));
    await step(untilStopsAreReported());
    if (isLeftAlone) return;
    const mode = modeOf(robotNow(), name);
    if (mode) {
      await step(withTimeout(mode.leave(createRobotApi(linkWithoutHold).boundTo(step)), LEAVING_MS));
      // If the answer is lost, the robot's report shows that it has left the mode.
      await step(until(useRobotStore, ({ robot }) => !mode.isIn(robot), LEAVING_MS));
    }
  }
  await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", STANDING_UP_MS));
}

/** In milliseconds. Some robots leave their mode by themselves within this time. */
const BY_ITSELF_MS = 1_000;
/** Waits for the end of the performance, and until the user is back in the app and can see the robot move. */
async function untilPerformed(step: Step) {
  do {
    await step(until(useRobotStore, ({ robot }) => !isRunning(robot)));
    await step(pause(BY_ITSELF_MS));
  } while (isRunning(robotNow()) || isAppLeft());
}
