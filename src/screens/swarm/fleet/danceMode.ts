import { modeNameOf, rememberMode } from "@/robot-controls/hand/modesLeft";
import { isAccepted } from "@/robot-link";

import type { WsClient } from "./createWsClient";

/** Why a robot is not in dance mode; nothing once it has agreed. */
export async function enterDanceMode(client: WsClient | undefined, timeoutMs?: number) {
  if (!client?.isConnected()) return "disconnect";
  // A lost answer says nothing about what the robot did.
  rememberMode(client.accid, "dance");
  try {
    const { result } = (await client.api.requestEnterDanceMode(timeoutMs)).data;
    return isAccepted({ result }) ? undefined : `result=${result}`;
  } catch (error) {
    return error instanceof Error ? error.message : "error";
  }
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
