import { pause } from "@/core/flow";
import { agrees } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import type { WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { reach } from "../fleet/meet";

/** How a robot was found. Its state is believed, not its answer: it may confirm an interrupt and go on. */
export type Sight = "still" | "performing" | "lost";

/** Short, since only a few connections may open at a time: robots that are gone must not keep others from their stop. */
const CONNECT_MS = 2_000;
/** A robot reports, and answers, within that time. */
const SIGN_OF_LIFE_MS = 3_000;
/** A robot that obeys takes a moment to come to rest. */
const SLOWING_MS = 3_000;
const LOOK_AGAIN_MS = 100;

export async function look(client: WsClient, accid: string): Promise<Sight> {
  if (!(await isReached(client, accid))) return "lost";
  if (isLimpNow(client)) return "still";
  const status = await libraryStatusOf(client);
  return status === "unknown" ? "lost" : status === "running" ? "performing" : "still";
}

export async function interrupt(client: WsClient, accid: string): Promise<Sight> {
  if (!(await isReached(client, accid))) return "lost";
  if (isLimpNow(client)) return "still";
  const isConfirmed = agrees(client.api.requestInterruptActionJoystick(SIGN_OF_LIFE_MS));
  // One without power closes nothing: the next try gets a new connection.
  client.expectSign(SIGN_OF_LIFE_MS);
  const deadline = (await isConfirmed) ? performance.now() + SLOWING_MS : 0;
  for (;;) {
    const sight = await look(client, accid);
    if (sight !== "performing" || performance.now() >= deadline) return sight;
    await pause(LOOK_AGAIN_MS);
  }
}

/** One at rest is left alone: it may be limp, with people at work on it, and robots stand up after an interrupt. */
export async function interruptIfPerforming(client: WsClient, accid: string) {
  const sight = await look(client, accid);
  return sight === "performing" ? interrupt(client, accid) : sight;
}

/**
 * After a while out of reach, or a restart of the app, another robot may have the address: that one is left alone. So
 * whoever is met again first tells who it is.
 */
async function isReached(client: WsClient, accid: string) {
  if ((await reach(client, CONNECT_MS)) === accid) return true;
  client.close();
  client.accid = "";
  return false;
}
