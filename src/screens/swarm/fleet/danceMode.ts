import { isAccepted, isLimp } from "@/robot-link";

import type { WsClient } from "./createWsClient";

/** Resolves to true if the robot has agreed. */
export const enterDanceMode = async (client: WsClient | undefined) =>
  !!client?.isConnected() && isAccepted(client.api.requestEnterDanceMode());

/** Whether the robot is limp. People may then be working on it, and a command could make it stand up. */
export const isLimpNow = ({ reported }: WsClient) => isLimp({ robotStatus: reported.status ?? "" });

/** Whether a person is teaching the robot by hand, and may be holding its arms. */
export const isTaughtNow = ({ reported }: WsClient) => reported.status === "Teaching";

/**
 * Makes the robot leave dance mode, without waiting for the answer. Nothing is sent to a robot that performs, is limp, or
 * is being taught.
 */
export function leaveDanceMode(client: WsClient) {
  if (!client.reported.isRunning && !isLimpNow(client) && !isTaughtNow(client)) client.api.leaveDanceMode();
}
