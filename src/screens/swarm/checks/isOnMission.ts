import { abilitiesOf } from "@/core/abilities";
import { isRecord } from "@/core/fromOutside";
import { NAVIGATING } from "@/robot-link/robotApi";
import { dataOf } from "@/robot-link/wifi/handOver";

import type { WsClient } from "../fleet/createWsClient";

const ANSWER_MS = 2_000;

/**
 * Whether the robot runs a smart task or a tour, which somebody else has started. It would continue that after the
 * fleet's dance. Robots do not report this. No answer counts as no.
 */
export async function isOnMission({ api, accid }: WsClient) {
  const readTour = dataOf(api.requestSystemStatus(ANSWER_MS));
  const readTask = abilitiesOf(accid).hasSmartTasks && dataOf(api.requestWorkflowState(ANSWER_MS));
  const [tour, task] = await Promise.all([readTour, readTask]);
  const isTaskRunning = task && isRecord(task.status) && task.status.state === "running";
  return tour?.process_status === NAVIGATING || !!isTaskRunning;
}
