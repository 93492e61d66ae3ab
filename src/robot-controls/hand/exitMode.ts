import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { inTime } from "@/platform/inTime";
import { isAppLeft } from "@/platform/onAppLeft";
import { hasReported, robotNow, useRobotStore } from "@/robot-link";
import { createRobotApi } from "@/robot-link/robotApi";

import { untilStopsAreSeen } from "../stop/stops";
import { ENTERING_MS, isRunning, LEAVING_MS, type ModeName, modes } from "./modes";
import { modeNameOf, modeOf } from "./enteredModes";
import { linkWithoutHold } from "./orders";
import { useHand } from "./useHand";

const leaving = createFlow((isExitingMode) => useHand.setState({ isExitingMode }));

/** Whoever joins the robot later than that stands beside it, and expects it to stay as it is. */
const AWAY_MS = 60_000;
let lostAt = 0;
/** It was away for that long, or is new here, and has performed nothing since. */
let staysAsItIs = true;
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  if (before.isConnected && !robot.isConnected) lostAt = Date.now();
  if (!before.isConnected && robot.isConnected) staysAsItIs = Math.abs(Date.now() - lostAt) > AWAY_MS;
  if (isRunning(robot)) staysAsItIs = false;
});
/** Some leave a mode by themselves. */
const STAYING_MS = 1_000;
/** And are on their way to their feet for so long. */
const RISING_MS = 3_000;

/**
 * Leads a robot out of the mode that is remembered of it, unless somebody takes it: a job has left it there. `askedAt`: it
 * may still be on its way into that.
 */
export const exitMode = (accid: string, askedAt = -Infinity) => leaving.run(leave, accid, askedAt);
/** The robot lies stopped, or somebody else moves it. */
export const cancelModeExit = leaving.stop;
/**
 * At a press that wants the robot to walk, or to stay in the mode `kept`: one that was away for long, or since before a
 * restart, is led out only now.
 */
export function exitOldMode(kept?: ModeName) {
  staysAsItIs = false;
  const robot = robotNow();
  const isLeft = robot.isConnected && modeOf(robot) && !(kept && modes[kept].isIn(robot));
  if (isLeft && !useHand.getState().isExitingMode) exitMode(robot.accid);
}
/** The same for what is offered only once it walks. */
export function untilModeExited() {
  exitOldMode();
  return until(useHand, ({ isExitingMode }) => !isExitingMode, RISING_MS);
}

/** By what it reports, so also after a late end, and over the next link. */
async function leave(step: Step, accid: string, askedAt: number) {
  const isBack = until(useRobotStore, hasReported, AWAY_MS);
  if (!(await step(isBack)) || staysAsItIs || robotNow().accid !== accid) return;
  // From dance to dance, it may have left the mode and come back.
  const name = modeNameOf(accid);
  const watch = useRobotStore.subscribe(({ robot }, { robot: before }) => {
    // Another one may take its place meanwhile.
    if (robot.accid && robot.accid !== accid) step.stop();
    // Over the next link, all begins anew.
    else if (!robot.isConnected && !robot.isManualDisconnect && modeOf(before, name)) exitMode(accid);
  });
  step.atEnd(watch);
  const leftMs = Math.max(0, askedAt + ENTERING_MS - performance.now());
  if (name && (await step(until(useRobotStore, ({ robot }) => !!modeOf(robot, name), leftMs)))) {
    do {
      await step(until(useRobotStore, ({ robot }) => !isRunning(robot)));
      await step(pause(STAYING_MS));
      // Nobody would see it move.
    } while (isRunning(robotNow()) || isAppLeft());
    await step(untilStopsAreSeen());
    if (staysAsItIs) return;
    const mode = modeOf(robotNow(), name);
    if (mode) {
      // Without its answer, its state tells.
      await step(inTime(mode.leave(createRobotApi(linkWithoutHold).until(step)), LEAVING_MS));
      await step(until(useRobotStore, ({ robot }) => !mode.isIn(robot), LEAVING_MS));
    }
  }
  await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", RISING_MS));
}
