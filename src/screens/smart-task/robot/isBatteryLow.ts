import { getIsSim } from "@/core/buildSwitches";
import { useRobotStore } from "@/robot-link";

/** Too low for a smart task. Not yet reported, the battery counts as empty. */
export const isBatteryLow = () => !getIsSim() && Number(useRobotStore.getState().robot.battery) < 30;
