import { checkBattery } from "@/content/run/mayRun";
import type { WorkItem } from "@/content/works/WorkItem";
import type { Confirm } from "@/core/overlays/useConfirm";

import { confirmations } from "./confirmations";

/**
 * Asks the user before the robot performs a work. The answer "at risk" means that the robot may fall: the caller then
 * has to show another dialog.
 */
export async function mayPerform(confirm: Confirm, { source, difficulty }: WorkItem) {
  const isShort = source === "official_action" || source === "manual_teach";
  if (!(await checkBattery(confirm, { isShort }))) return false;
  return difficulty === "hard" ? "at risk" : confirm(confirmations.run());
}
