import { hasPower } from "@/content/run/mayRun";
import type { WorkItem } from "@/content/works/WorkItem";
import type { Ask } from "@/core/overlays/useQuestion";

import { questions } from "./questions";

/** Asks before the robot performs a work. One that may end in a fall has a question of its own, which comes next. */
export async function mayPerform(ask: Ask, { source, difficulty }: WorkItem) {
  // These take less of the battery.
  const isShort = source === "official_action" || source === "manual_teach";
  if (!(await hasPower(ask, { isShort }))) return false;
  return difficulty === "hard" ? "at risk" : ask(questions.run());
}
