import { modeNameOf, rememberMode } from "@/robot-controls/hand/modesLeft";
import { agrees, isLimp } from "@/robot-link";

import type { WsClient } from "./createWsClient";

/** Whether the robot has agreed. */
export async function enterDanceMode(client: WsClient | undefined) {
  if (!client?.isConnected()) return false;
  // A lost answer says nothing about what the robot did.
  rememberMode(client.accid, "dance");
  return agrees(client.api.requestEnterDanceMode());
}

/** A limp robot performs nothing. People may be at work on it, and what it is told could have it stand up. */
export const isLimpNow = ({ told }: WsClient) => isLimp({ robotStatus: told.status ?? "" });

/**
 * Goes out at once, and nobody waits for the answer. A robot that is out of reach is told when it is let go again. One that
 * performs would be cut off, perhaps in another tablet's show: its `Performer` sees to it.
 */
export function leaveDanceMode(client: WsClient) {
  if (!client.isConnected() || client.told.isRunning || isLimpNow(client)) return;
  rememberMode(client.accid, undefined);
  client.api.leaveDanceMode();
}

export const leaveDanceModeIfLed = (client: WsClient) => {
  if (modeNameOf(client.accid) === "dance") leaveDanceMode(client);
};
