import type { Cloud } from "./cloud/cloud";
import type { SimulatedRobot } from "./robot/robot";

/** A robot answers on its own hotspot only: from the first pick in the phone's Wi-Fi settings on, this is so. */
export const reachOnlyByHotspot = (robot: SimulatedRobot, cloud: Cloud) =>
  cloud.onPhoneJoins((ssid) => (ssid === robot.state.accid ? robot.comeBack() : robot.leave()));
