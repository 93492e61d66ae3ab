import { modeNameOf, rememberMode } from "@/robot-controls/hand/modesLeft";
import { agrees } from "@/robot-link";

import type { WsClient } from "./createWsClient";

/** Whether the robot has agreed. */
export async function enterDanceMode(client: WsClient | undefined) {
  if (!client?.isConnected()) return false;
  // A lost answer says nothing about what the robot did.
  rememberMode(client.accid, "dance");
  return agrees(client.api.requestEnterDanceMode());
}

/** Goes out at once, and nobody waits for the answer. A robot that is out of reach is told when it is let go again. */
export function leaveDanceMode(client: WsClient) {
  if (!client.isConnected()) return;
  rememberMode(client.accid, undefined);
  client.api.leaveDanceMode();
}

export const leaveDanceModeIfLed = (client: WsClient) => {
  if (modeNameOf(client.accid) === "dance") leaveDanceMode(client);
};
