import { robotApi } from "@/robot-link";

import type { Hold } from "../hand/hold";
import { takeAtOnce } from "../hand/takeRobot";

/** Sends the robot where the pads say, for as long as they have it in hand. */
export function createDriver() {
  let hold: Hold | undefined;
  return {
    /** A finger has taken a pad. What has ended the hold of another one that is still there, is not overruled. */
    take() {
      hold ??= takeAtOnce();
    },
    send(x: number, y: number, yaw: number) {
      if (x || y || yaw) hold?.robot.setWalkVelocity(x, y, yaw);
      else robotApi.standStill();
    },
    letGo() {
      hold?.end("over");
      hold = undefined;
    },
  };
}
