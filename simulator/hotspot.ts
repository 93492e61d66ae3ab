import { isRobotWifiSsid } from "@/robot-link/wifi/filterWifiList";

import type { Cloud } from "./cloud/cloud";
import type { SimulatedRobot } from "./robot/robot";

/**
 * A robot answers on its own hotspot only: from the first pick in the phone's Wi-Fi settings on, this is so. The
 * simulated one is whichever robot was picked there.
 */
export const reachOnlyByHotspot = (robot: SimulatedRobot, cloud: Cloud) =>
  cloud.onPhoneJoins((ssid) => {
    robot.leave();
    if (!isRobotWifiSsid(ssid)) return;
    robot.change({ accid: ssid });
    robot.comeBack();
  });
