import { until } from "@/core/until";
import { hasReported, robotNow, useRobotStore } from "@/robot-link";

/**
 * What a command has led to: the state in the robot's answer. No answer is no refusal: the robot is then asked for its
 * state, once it can be reached again. Nothing when that is not to be had `withinMs` of the command, or when another
 * robot has taken its place.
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
