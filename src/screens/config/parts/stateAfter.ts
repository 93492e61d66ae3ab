import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

/** How long a lost link may take to come back, in milliseconds. */
const PATIENCE = 10_000;

/**
 * What a command has led to: the state in the robot's answer. No answer is no refusal: the robot is then asked for its
 * state, once it can be reached again. Nothing when it cannot tell, or another robot has taken its place.
 */
export async function stateAfter<State>(name: string, answer: Promise<State>, read: () => Promise<State>) {
  const { accid, isConnected } = useRobotStore.getState().robot;
  try {
    return await answer;
  } catch (error) {
    console.warn(`[config] ${name} failed`, error);
  }
  if (!isConnected) return undefined;
  // With the link the battery is forgotten: once it is known, the robot has reported anew.
  await until(useRobotStore, ({ robot }) => robot.isManualDisconnect || robot.battery !== "", PATIENCE);
  if (useRobotStore.getState().robot.accid !== accid) return undefined;
  return read().catch(() => undefined);
}
