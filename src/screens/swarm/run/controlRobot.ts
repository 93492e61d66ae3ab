import { pause, type Step } from "@/core/flow";
import { isRefusal } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import { connectAndReadId, robotUrlOf } from "../fleet/connectToRobot";
import { createWsClient, type WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { getClient } from "../fleet/useLanDeviceStore";
import type { StartCommand } from "./startCommand";
import { setRobotState, type StartedRobot } from "./startedRobots";
import { useFleetRun } from "./useFleetRun";

const POLL_MS = 500;
const CONNECT_MS = 5_000;
/** In milliseconds. A run no longer waits for a robot that was out of reach for this long. */
const PATIENCE_MS = 15_000;
/** In milliseconds. A robot that has been at rest for this long will not begin to perform. */
const AT_REST_MS = 5_000;
/** In milliseconds. After an exit, a robot may need this time to stop moving. */
const SLOWING_MS = 3_000;
/** In milliseconds. A robot that was out of reach for this long has finished, since no run takes longer. */
const LONGEST_RUN_MS = 900_000;

/**
 * Tells a robot to perform, and watches it until it is at rest. Once the user has used the exit slider, the robot gets
 * the exit whenever it performs, even if it begins late or was out of reach. Without a `start`, this only watches a
 * robot that may still perform after a restart of the app.
 */
export async function controlRobot(step: Step, { ip, accid }: StartedRobot, start?: StartCommand) {
  const client = getClient(ip) ?? createWsClient(robotUrlOf(ip));
  // A new search or selection forgets this client, but the run connects it again. So the run has to close it.
  step.atEnd(() => getClient(ip) !== client && client.close());
  const robot = client.api.boundTo(step);

  /** The robot answers when it has finished. If the connection is lost, there is no answer. */
  let answer: "done" | "failed" | undefined;
  start?.(robot).then(
    ({ data }) => (answer = isRefusal(data) ? "failed" : "done"),
    (error) => console.warn("[swarm] no answer from", accid, error),
  );

  let isExited = false;
  /** Until this time, the robot may still be slowing down for the previous exit. */
  let nextExitAt = 0;
  function exit() {
    isExited = true;
    // A limp robot would stand up for this command. After a lost connection, another robot may have this address.
    if (!client.isConnected() || client.accid !== accid || isLimpNow(client)) return;
    nextExitAt = performance.now() + SLOWING_MS;
    robot.requestInterruptActionJoystick().catch(() => {});
  }
  step.atEnd(useFleetRun.subscribe(({ exits }, before) => exits > before.exits && exit()));

  let hasPerformed = false;
  let restsSince: number | undefined;
  for (let seenAt = performance.now(); performance.now() - seenAt < LONGEST_RUN_MS; await step(pause(POLL_MS))) {
    const activity = await step(readActivity(client, accid, step.signal));
    if (activity === "away") {
      if (performance.now() - seenAt >= PATIENCE_MS) setRobotState(accid, "lost");
      continue;
    }
    seenAt = performance.now();
    if (activity === "performing") {
      setRobotState(accid, "moving");
      hasPerformed = true;
      restsSince = undefined;
      if (isExited && performance.now() >= nextExitAt) exit();
      continue;
    }
    restsSince ??= performance.now();
    // If the robot performs again after an exit, it gets the next exit at once.
    nextExitAt = 0;
    const isOver = performance.now() - restsSince >= AT_REST_MS;
    // With an answer, or after an exit, the run need not wait until `isOver`. The robot is still watched until then.
    if (isOver || answer || (isExited && hasPerformed)) {
      // A robot that was told to exit has done what the user wanted.
      const isDone = isExited || (answer ? answer === "done" : hasPerformed);
      setRobotState(accid, isDone && !isLimpNow(client) ? "done" : "failed");
    }
    if (isOver) return;
  }
  setRobotState(accid, "failed");
}

/** Connects again if necessary. If another robot has taken over the address, the wanted one is "away". */
async function readActivity(client: WsClient, accid: string, signal: AbortSignal) {
  const isReached = (await connectAndReadId(client, CONNECT_MS, signal)) === accid;
  const status = isReached && (await libraryStatusOf(client));
  if (!status || !client.isConnected()) {
    client.close();
    return "away";
  }
  // A robot that does not say what it does may be moving.
  const mayPerform = status === "running" || status === "unknown";
  return mayPerform && !isLimpNow(client) ? "performing" : "resting";
}
