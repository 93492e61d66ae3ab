import type { WorkItem } from "@/content/works/WorkItem";
import { getIsSim } from "@/core/buildSwitches";
import { useRobotStore } from "@/robot-link";

/** What must be told or asked before the robot performs a work. */
export function questionAbout(work: WorkItem) {
  if (isBatteryLow(work)) return "battery";
  return work.difficulty === "hard" ? "risk" : "run";
}

/** Those that take less of the battery. */
export const isShort = ({ source }: WorkItem) => source === "official_action" || source === "manual_teach";

/** So low that the robot may fall. Not yet reported, the battery counts as empty. */
function isBatteryLow(work: WorkItem) {
  const battery = Number(useRobotStore.getState().robot.battery);
  return !getIsSim() && (isShort(work) ? battery <= 10 : battery < 30);
}
