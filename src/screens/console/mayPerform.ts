import { canPerform } from "@/content/run/mayRun";
import type { WorkItem } from "@/content/works/WorkItem";
import type { Ask } from "@/core/overlays/useQuestion";

import { questions } from "./questions";

/**
 * Asks the user before the robot performs a work. If the robot may fall, this returns "at risk", and the caller shows
 * another question.
 */
export async function mayPerform(ask: Ask, { source, difficulty }: WorkItem) {
  // These need less power.
  const isShort = source === "official_action" || source === "manual_teach";
  if (!(await canPerform(ask, { isShort }))) return false;
  return difficulty === "hard" ? "at risk" : ask(questions.run());
}
