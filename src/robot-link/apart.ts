import type { Step } from "@/core/flow";
import { until } from "@/core/until";

import { defaultOptions } from "./Connection";
import { createRobotApi, type OpenApi } from "./robotApi";
import { createRobotStore, useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/**
 * Asks the connected robot over a link of its own, which ends with the flow. For what takes long on its way: on the
 * app's one link, a stop would wait behind it.
 */
export async function apart<Result>(step: Step, ask: (robot: OpenApi) => Promise<Result>) {
  const { wsUrl, robot } = useRobotStore.getState();
  const store = createRobotStore();
  // Should another robot answer there, the link ends before it is asked anything more.
  store.getState().report({ accid: robot.accid });
  const link = new WebSocketManager(store);
  step.atEnd(() => link.disconnect());
  link.setOptions({ ...defaultOptions, maxReconnectAttempts: 0 });
  link.connect(wsUrl);
  await step(until(store, ({ robot: { isConnected, isGivenUp } }) => isConnected || isGivenUp));
  return step(ask(createRobotApi(link)));
}
