import { getIsSim } from "@/core/buildSwitches";
import { useRobotStore } from "@/robot-link";

/** So low that the robot may fall; what is short takes less. Not yet reported, the battery counts as empty. */
export function isBatteryLow({ isShort = false } = {}) {
  const battery = Number(useRobotStore.getState().robot.battery);
  return !getIsSim() && (isShort ? battery <= 10 : battery < 30);
}
