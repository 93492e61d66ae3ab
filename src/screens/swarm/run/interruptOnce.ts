import { isAccepted } from "@/robot-link";
import { lan } from "@/platform/lan";

import type { WsClient } from "../fleet/createWsClient";

export const INTERRUPT_MS = 10_000;
/** Short, since only a few connections may open at a time: robots that are gone must not keep others from their stop. */
const CONNECT_MS = 2_000;
/** Freshly connected, a robot reports within that time. */
const SIGN_OF_LIFE_MS = 3_000;

/** "lost" also for a robot that says nothing at all: the next try gets a new connection. */
export async function interruptOnce(client: WsClient) {
  try {
    if (!client.isConnected()) await lan.inTurn(() => client.connect(CONNECT_MS));
    const reply = client.api.requestInterruptActionJoystick(INTERRUPT_MS);
    client.expectSign(SIGN_OF_LIFE_MS);
    return isAccepted((await reply).data) ? "confirmed" : "refused";
  } catch {
    return "lost";
  }
}
