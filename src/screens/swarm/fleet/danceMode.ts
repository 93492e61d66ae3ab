import { isAccepted } from "@/robot-link";
import type { WsClient } from "./createWsClient";

/** The robots that the app has led into dance mode, by their accid. */
const led = new Set<string>();

/** Why a robot is not in dance mode; nothing once it has agreed. */
export async function enterDanceMode(client: WsClient | undefined, timeoutMs?: number) {
  if (!client?.isConnected()) return "disconnect";
  // A lost answer says nothing about what the robot did.
  led.add(client.accid);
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
  led.delete(client.accid);
  client.api.leaveDanceMode();
}

export const leaveDanceModeIfLed = (client: WsClient) => {
  if (led.has(client.accid)) leaveDanceMode(client);
};
