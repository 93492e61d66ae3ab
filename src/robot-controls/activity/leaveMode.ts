import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isAppLeft } from "@/platform/onAppLeft";
import { withTimeout } from "@/platform/withTimeout";
import { hasReported, robotNow, useRobotStore } from "@/robot-link";
import { createRobotApi } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { untilStopsAreReported } from "../stop/stops";
import { modeOf } from "./enteredModes";
import { ENTERING_MS, isRunning, LEAVING_MS, type Mode } from "./modes";
import { linkWithoutHold } from "./orders";
import { isOnMission, useActivity } from "./useActivity";

/**
 * In milliseconds. After a longer gap in the link, a person reconnects the robot. That person stands next to the robot,
 * and does not expect it to move, so it stays in its mode.
 */
const AWAY_MS = 60_000;
/**
 * In milliseconds. Some robots leave their mode by themselves within this time after a performance. The app then sends
 * no command.
 */
const BY_ITSELF_MS = 1_000;
/** In milliseconds: how long a robot may take to stand up after it has left its mode. */
const STANDING_UP_MS = 3_000;

const flow = createFlow((isLeavingMode) => useActivity.setState({ isLeavingMode }));
/**
 * Makes the robot leave its mode when it has finished performing, unless the next hold begins first. `askedAt`: when the
 * robot was told to enter the mode. The robot may still be entering it. `entered`: the mode that the robot was told to
 * enter. Several modes look the same in the robot's reports, but end with different commands.
 */
export const leaveMode = (accid: string, askedAt = -Infinity, entered?: Mode) =>
  flow.run(leaveWhenDone, accid, askedAt, entered);
export const cancelLeavingMode = flow.stop;

async function leaveWhenDone(step: Step, accid: string, askedAt: number, entered?: Mode) {
  step.atEnd(useRobotStore.subscribe(({ robot }) => robot.accid === accid || step.stop()));
  const modeIn = (robot: Reported) => (entered?.isIn(robot) ? entered : modeOf(robot));
  const enteringMs = Math.max(0, askedAt + ENTERING_MS - performance.now());
  if (!(await step(until(useRobotStore, ({ robot }) => !!modeIn(robot), enteringMs)))) return;
  do {
    if (!(await step(untilPerformed(step)))) return;
    const mode = modeIn(robotNow());
    if (!mode) break;
    await step(withTimeout(mode.leave(createRobotApi(linkWithoutHold).boundTo(step)), LEAVING_MS));
    // If the answer is lost, the robot's report shows that it has left the mode.
    await step(until(useRobotStore, ({ robot }) => !robot.isConnected || !mode.isIn(robot), LEAVING_MS));
  } while (!robotNow().isConnected);
  await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", STANDING_UP_MS));
}

/**
 * Waits for the end of the performance, and until the user is back in the app and can see the robot move. Resolves to
 * false if the robot is out of reach for too long.
 */
async function untilPerformed(step: Step) {
  do {
    if (!(await step(until(useRobotStore, hasReported, AWAY_MS)))) return false;
    await step(until(useRobotStore, ({ robot }) => !isRunning(robot)));
    await step(pause(BY_ITSELF_MS));
    await step(untilStopsAreReported());
  } while (!robotNow().hasReported || isRunning(robotNow()) || isOnMission(useActivity.getState()) || isAppLeft());
  return true;
}
