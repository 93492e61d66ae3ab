import { isBatteryLow } from "@/content/run/isBatteryLow";
import type { WorkItem } from "@/content/works/WorkItem";

/** What must be told or asked before the robot performs a work. */
export function questionAbout(work: WorkItem) {
  if (isBatteryLow({ isShort: isShort(work) })) return "battery";
  return work.difficulty === "hard" ? "risk" : "run";
}

/** Those that take less of the battery. */
export const isShort = ({ source }: WorkItem) => source === "official_action" || source === "manual_teach";
