import { pause } from "@/core/flow";
import { isAccepted } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import type { WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { reach } from "../fleet/connectToRobot";

/** What a robot does right now. "away": the app cannot reach the robot. */
export type Activity = "still" | "performing" | "away";
/** `wasAway`: the robot could not be reached the last time. */
export type ReadActivity = (client: WsClient, accid: string, wasAway?: boolean) => Promise<Activity>;

/**
 * The first timeout is short, since browsers open only a few connections at a time: robots that are gone must not delay
 * the exit of others. Robots in a poor Wi-Fi need the longer timeout of the next attempts.
 */
const CONNECT_MS = { first: 2_000, next: 5_000 };
/** A robot that sends nothing for so long is gone. */
const SIGN_OF_LIFE_MS = 3_000;
/** A robot needs up to this time to come to rest after an exit. */
const SLOWING_MS = 3_000;
const POLL_MS = 100;

export const readActivity: ReadActivity = async (client, accid, wasAway = false) => {
  if (!(await isReached(client, accid, wasAway))) return "away";
  if (isLimpNow(client)) return "still";
  const status = await libraryStatusOf(client);
  // A robot that answers too late still reports its state every second.
  const isPerforming = status === "unknown" ? client.reported.isRunning : status === "running";
  if (isPerforming === undefined) return "away";
  return isPerforming ? "performing" : "still";
};

/**
 * Tells the robot to end its performance, and waits for that. Its answer does not count, since it may agree and
 * continue. A limp robot is told nothing, since it would stand up.
 */
export const exit: ReadActivity = async (client, accid, wasAway = false) => {
  if (!(await isReached(client, accid, wasAway))) return "away";
  if (isLimpNow(client)) return "still";
  const confirming = isAccepted(client.api.requestInterruptActionJoystick(SIGN_OF_LIFE_MS));
  // A robot without power does not close its connection. The next attempt then opens a new one.
  client.expectSign(SIGN_OF_LIFE_MS);
  const isConfirmed = await confirming;
  // The connection was lost, perhaps before the exit arrived, so it has to be sent again.
  if (!isConfirmed && !client.isConnected()) return "away";
  const deadline = isConfirmed ? performance.now() + SLOWING_MS : 0;
  for (;;) {
    const activity = await readActivity(client, accid);
    if (activity !== "performing" || performance.now() >= deadline) return activity;
    await pause(POLL_MS);
  }
};

/** Connects again if necessary. Another robot may have got this address meanwhile, and must not receive commands. */
async function isReached(client: WsClient, accid: string, wasAway: boolean) {
  if ((await reach(client, wasAway ? CONNECT_MS.next : CONNECT_MS.first)) === accid) return true;
  client.close();
  return false;
}
