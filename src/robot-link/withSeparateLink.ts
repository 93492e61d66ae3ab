import type { Step } from "@/core/flow";
import { until } from "@/core/until";

import { defaultLinkOptions } from "./Connection";
import { createRobotApi, type OpenRobotApi } from "./robotApi";
import { createRobotStore, useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/**
 * Talks to the connected robot over a separate link, which ends with the flow. It is for stops, since the app's main
 * link may be lost, and for messages that take long to send, such as photos: on the main link, a stop would have to
 * wait behind them.
 */
export async function withSeparateLink<Result>(step: Step, ask: (robot: OpenRobotApi) => Promise<Result>) {
  const { wsUrl, robot } = useRobotStore.getState();
  const store = createRobotStore();
  // If another robot answers, the link ends as soon as that robot reports its id.
  store.getState().report({ accid: robot.accid });
  const link = new WebSocketManager(store);
  step.atEnd(() => link.disconnect());
  link.setOptions({ ...defaultLinkOptions, maxReconnectAttempts: 0 });
  link.connect(wsUrl);
  await step(until(store, ({ robot: { isConnected, isGivenUp } }) => isConnected || isGivenUp));
  return step(ask(createRobotApi(link)));
}
