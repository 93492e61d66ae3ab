import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

export const canExecuteActionSyncTrial = (robotStatus = "") =>
  ["Walk", "HighkneeWalk", "Menu"].includes(robotStatus.trim());

/** Whether the robot reports a state in time. */
export const waitForRobotStatus = (status: string, timeoutMs: number) =>
  until(useRobotStore, ({ robot }) => robot.robotStatus === status, timeoutMs);

export type Refusal = "disconnect" | "mode" | "action_library_query_failed" | "action_library_running";

/** Whether the robot can perform a list of actions now; if not, why. */
export async function checkDeviceTrialRunPreconditions(
  getActionLibraryStatusTimeoutMs = 5_000,
): Promise<{ ok: true } | { ok: false; reason: Refusal }> {
  const { isConnected, robotStatus } = useRobotStore.getState().robot;
  const refuse = (reason: Refusal) => ({ ok: false, reason }) as const;
  if (!isConnected) return refuse("disconnect");
  if (!canExecuteActionSyncTrial(robotStatus)) return refuse("mode");
  try {
    const { data } = await robotApi.requestGetActionLibraryStatus(getActionLibraryStatusTimeoutMs);
    if (data.result !== "success") return refuse("action_library_query_failed");
    if (data.action_library_state === "running") return refuse("action_library_running");
    return { ok: true };
  } catch (error) {
    console.warn("[trialRun] request_get_action_library_status failed", error);
    return refuse("action_library_query_failed");
  }
}
