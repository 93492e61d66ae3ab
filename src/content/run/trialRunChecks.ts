import { until } from "@/core/until";
import { isSuccess, robotApi, robotNow, useRobotStore } from "@/robot-link";

export const canExecuteActionSyncTrial = (robotStatus = "") =>
  ["Walk", "HighkneeWalk", "Menu"].includes(robotStatus.trim());

/** Waits until the robot reports this state. Resolves to false after the timeout. */
export const waitForRobotStatus = (status: string, timeoutMs: number) =>
  until(useRobotStore, ({ robot }) => robot.robotStatus === status, timeoutMs);

/** The key of the text that says why a run cannot start. */
export type RefusalTextKey =
  "robotDisconnected" | "switchToWalkOrMenuMode" | "actionLibraryQueryFailed" | "actionLibraryRunning";

/** Why the robot cannot perform a list of actions now. Undefined if it can. */
export async function checkDeviceTrialRunPreconditions(): Promise<RefusalTextKey | undefined> {
  const { isConnected, robotStatus } = robotNow();
  if (!isConnected) return "robotDisconnected";
  if (!canExecuteActionSyncTrial(robotStatus)) return "switchToWalkOrMenuMode";
  try {
    const { data } = await robotApi.requestGetActionLibraryStatus();
    if (!isSuccess(data)) return "actionLibraryQueryFailed";
    return data.action_library_state === "running" ? "actionLibraryRunning" : undefined;
  } catch (error) {
    console.warn("[trialRun] request_get_action_library_status failed", error);
    return "actionLibraryQueryFailed";
  }
}
