import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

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
  const { accid, isConnected } = useRobotStore.getState().robot;
  const end = Date.now() + withinMs;
  try {
    return await answer;
  } catch (error) {
    console.warn(`[config] ${name} failed`, error);
  }
  if (!isConnected) return undefined;
  // With the link the battery is forgotten: once it is known, the robot has reported anew.
  const isBack = await until(useRobotStore, ({ robot }) => robot.battery !== "", Math.max(0, end - Date.now()));
  if (!isBack || useRobotStore.getState().robot.accid !== accid) return undefined;
  return read().catch(() => undefined);
}
