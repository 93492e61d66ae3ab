import { isRobotWifiSsid } from "@/robot-link/wifi/filterWifiList";

import type { Cloud } from "./cloud/cloud";
import type { SimulatedRobot } from "./robot/robot";

/**
 * A real robot can be reached only through its own hotspot. The simulated one behaves like that as soon as the tablet
 * joins a network. It then has the name of the hotspot that the tablet has joined.
 */
export const reachOnlyByHotspot = (robot: SimulatedRobot, cloud: Cloud) =>
  cloud.onPhoneJoins((ssid) => {
    robot.leave();
    if (!isRobotWifiSsid(ssid)) return;
    robot.change({ accid: ssid });
    robot.comeBack();
  });
