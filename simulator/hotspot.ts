import { isRobotWifiSsid } from "@/robot-link/wifi/filterWifiList";

import type { Cloud } from "./cloud/cloud";
import type { SimulatedRobot } from "./robot/robot";

/**
 * A real robot answers on its own hotspot only. So does the simulated one, from the first time that a network is picked
 * in the phone's Wi-Fi settings; it becomes whichever robot is picked there.
 */
export const reachOnlyByHotspot = (robot: SimulatedRobot, cloud: Cloud) =>
  cloud.onPhoneJoins((ssid) => {
    robot.leave();
    if (!isRobotWifiSsid(ssid)) return;
    robot.change({ accid: ssid });
    robot.comeBack();
  });
