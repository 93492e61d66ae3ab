import { abilitiesOf } from "@/core/abilities";
import { isRecord } from "@/core/fromOutside";
import { NAVIGATING } from "@/robot-link/robotApi";
import { dataOf } from "@/robot-link/wifi/connectRobotToWifi";

import type { WsClient } from "../fleet/createWsClient";
import { libraryStatusOf } from "./libraryStatus";

const ANSWER_MS = 2_000;

/**
 * Whether the robot performs, or is on a mission that another tablet or a timer has started. It would continue the
 * mission after the fleet's dance. Robots do not report missions, and no answer counts as no.
 */
export async function isBusy(client: WsClient) {
  const [status, tour, task] = await Promise.all([
    libraryStatusOf(client),
    dataOf(client.api.requestSystemStatus(ANSWER_MS)),
    abilitiesOf(client.accid).hasSmartTasks ? dataOf(client.api.requestWorkflowState(ANSWER_MS)) : undefined,
  ]);
  const isOnTask = isRecord(task?.status) && task.status.state === "running";
  return status === "running" || tour?.process_status === NAVIGATING || isOnTask;
}
