import { robotApi, robotNow } from "@/robot-link";

import type { Hold } from "../activity/hold";
import { takeAtOnce } from "../activity/takeRobot";
import { requireStopSlider } from "../stop/requireStopSlider";

/** In milliseconds. Over a weak Wi-Fi, the robot may receive the command to stand still this much later. */
const STAND_STILL_MS = 3_000;

/** Sends the robot its velocity while a finger is on a pad. */
export function createDriver() {
  let hold: Hold | undefined;
  return {
    /**
     * Called when a finger touches a pad. If the hold has ended while another finger is still on its pad, the robot is
     * not taken again. A robot that is out of reach is not taken either: it would start to walk when the link is back.
     */
    take() {
      if (hold || !robotNow().isConnected) return;
      hold = takeAtOnce();
    },
    send(x: number, y: number, yaw: number) {
      if (x || y || yaw) hold?.robot.setWalkVelocity(x, y, yaw);
      else robotApi.standStill();
    },
    letGo() {
      // The stop slider stays until the robot stands still.
      const release = requireStopSlider({ allowsLinkEnd: true });
      setTimeout(release, STAND_STILL_MS);
      hold?.end("over");
      hold = undefined;
    },
  };
}
