import { until } from "@/core/until";
import { hasReported, robotNow, useRobotStore } from "@/robot-link";

/**
 * The state that a command has led to, from the robot's answer. Without an answer, the command may still have worked,
 * so the robot is asked for its state once it can be reached again. Undefined if the robot is not back `withinMs` after
 * the command, or if another robot is connected by then.
 */
export async function stateAfter<State>(
  name: string,
  answer: Promise<State>,
  read: () => Promise<State>,
  withinMs = 15_000,
) {
  const { accid, isConnected } = robotNow();
  const end = performance.now() + withinMs;
  try {
    return await answer;
  } catch (error) {
    console.warn(`[config] ${name} failed`, error);
  }
  if (!isConnected) return undefined;
  const isBack = await until(useRobotStore, hasReported, Math.max(0, end - performance.now()));
  if (!isBack || robotNow().accid !== accid) return undefined;
  return read().catch(() => undefined);
}
