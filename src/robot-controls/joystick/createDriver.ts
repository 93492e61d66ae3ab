import { robotApi, robotNow } from "@/robot-link";

import type { Hold } from "../hand/hold";
import { walkAgain } from "../hand/leadOut";
import { takeAtOnce } from "../hand/takeRobot";
import { needStop } from "../stop/needStop";

/** Over a weak Wi-Fi, the robot hears of the last push, and of its end, so much later. */
const LATE_MS = 3_000;

/** Sends the robot where the pads say, for as long as they have it in hand. */
export function createDriver() {
  let hold: Hold | undefined;
  return {
    /**
     * A finger has taken a pad. What has ended the hold of another one that is still there, is not overruled. Out of
     * reach, the robot is not taken: it would set off whenever the link is back.
     */
    take() {
      if (robotNow().isConnected) hold ??= takeAtOnce();
    },
    send(x: number, y: number, yaw: number) {
      if (x || y || yaw) hold?.robot.setWalkVelocity(x, y, yaw);
      else robotApi.standStill();
    },
    letGo() {
      // It keeps nobody from ending the link.
      setTimeout(needStop(true), LATE_MS);
      hold?.end("over");
      hold = undefined;
      // It was on its way out of a mode, in which no thumb drives it.
      walkAgain();
    },
  };
}
export type Driver = ReturnType<typeof createDriver>;
