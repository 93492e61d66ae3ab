import { pause } from "@/core/flow";
import { isAccepted } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import type { WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { reach } from "../fleet/connectToRobot";

/** What a robot does right now. "idle" includes a limp robot. "away": the app cannot reach the robot. */
export type Activity = "idle" | "performing" | "away";
/** `wasAway`: the robot could not be reached the last time. */
export type ReadActivity = (client: WsClient, accid: string, wasAway?: boolean) => Promise<Activity>;

/**
 * In milliseconds. The first timeout is short, since browsers open only a few connections at a time: robots that are
 * gone must not delay the exit of others. Robots in a poor Wi-Fi need the longer timeout of the next attempts.
 */
const CONNECT_MS = { first: 2_000, next: 5_000 };
/** In milliseconds. A robot that sends nothing for this long is gone. */
const SIGN_OF_LIFE_MS = 3_000;
/** In milliseconds. After an exit, a robot may need this time to stop moving. */
const SLOWING_MS = 3_000;
const POLL_MS = 100;

export const readActivity: ReadActivity = async (client, accid, wasAway = false) => {
  if (!(await isReached(client, accid, wasAway))) return "away";
  if (isLimpNow(client)) return "idle";
  const status = await libraryStatusOf(client);
  // A robot that answers too late still reports its state every second.
  const isPerforming = status === "unknown" ? client.reported.isRunning : status === "running";
  if (isPerforming === undefined) return "away";
  return isPerforming ? "performing" : "idle";
};

/**
 * Tells the robot to end its performance, and waits until it has done so. The answer alone does not count, since a
 * robot may agree and continue. A limp robot is told nothing, since it would stand up.
 */
export const exit: ReadActivity = async (client, accid, wasAway = false) => {
  if (!(await isReached(client, accid, wasAway))) return "away";
  if (isLimpNow(client)) return "idle";
  const confirming = isAccepted(client.api.requestInterruptActionJoystick(SIGN_OF_LIFE_MS));
  // A robot without power does not close its connection. If the robot sends nothing, the app closes the connection, and
  // the next attempt opens a new one.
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
