import type { TextKey } from "@/texts";

import type { SwarmTask } from "./useSwarmTaskStore";

/** What is wrong with a task's name, if anything. `id` is the id of the task that is being edited. */
export function nameErrorOf(name: string, tasks: Pick<SwarmTask, "id" | "name">[], id?: string): TextKey | undefined {
  const wanted = name.trim();
  if (!wanted) return "swarm.taskModal.nameRequired";
  if (!/^[A-Za-z0-9\u3400-\u9fff]+$/.test(wanted)) return "swarm.taskModal.namePattern";
  const isTaken = tasks.some((task) => task.id !== id && task.name.trim() === wanted);
  return isTaken ? "swarm.taskModal.nameDuplicate" : undefined;
}
