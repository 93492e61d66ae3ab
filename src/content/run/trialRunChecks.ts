import { until } from "@/core/until";
import { isSuccess, robotApi, robotNow, useRobotStore } from "@/robot-link";

export const canExecuteActionSyncTrial = (robotStatus = "") =>
  ["Walk", "HighkneeWalk", "Menu"].includes(robotStatus.trim());

/** Waits until the robot reports this state. Resolves to false after the timeout. */
export const waitForRobotStatus = (status: string, timeoutMs: number) =>
  until(useRobotStore, ({ robot }) => robot.robotStatus === status, timeoutMs);

export type Refusal = "disconnect" | "mode" | "action_library_query_failed" | "action_library_running";

/** Why the robot cannot perform a list of actions now. Undefined if it can. */
export async function checkDeviceTrialRunPreconditions(): Promise<Refusal | undefined> {
  const { isConnected, robotStatus } = robotNow();
  if (!isConnected) return "disconnect";
  if (!canExecuteActionSyncTrial(robotStatus)) return "mode";
  try {
    const { data } = await robotApi.requestGetActionLibraryStatus();
    if (!isSuccess(data)) return "action_library_query_failed";
    return data.action_library_state === "running" ? "action_library_running" : undefined;
  } catch (error) {
    console.warn("[trialRun] request_get_action_library_status failed", error);
    return "action_library_query_failed";
  }
}
