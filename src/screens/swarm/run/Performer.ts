import { createFlow, pause, type Step } from "@/core/flow";
import { isRefusal } from "@/robot-link";

import { createWsClient } from "../fleet/createWsClient";
import { isLimpNow, leaveDanceModeIfEntered } from "../fleet/danceMode";
import { urlOf } from "../fleet/connectToRobot";
import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import type { Order } from "./order";
import { exit, readActivity, type ReadActivity } from "./activity";
import {
  type Doing,
  hasFinished,
  LONGEST_RUN_MS,
  type Reach,
  startedRobot,
  type StartedRobot,
  updateStartedRobot,
} from "./startedRobots";

const POLL_MS = 250;
/** In milliseconds: the time between two polls of a robot that performs undisturbed, or that is lost. */
const SLOW_POLL_MS = 1_000;
/** In milliseconds. After its answer, a robot may need this time to report whether it is still performing. */
const REPORTED_MS = 500;
/** In milliseconds. A robot that has been idle for this long will not begin to perform. */
const LATE_MS = 6_000;
/** In milliseconds. A robot that has been idle for this long, and has not answered yet, will not answer. */
const SILENT_MS = 9_000;
/**
 * In milliseconds: how long a run waits for a robot that is out of reach. This is longer than one exit takes, so that
 * the user can try the slider again.
 */
const PATIENCE_MS = 15_000;

/** A robot answers when it has finished. "missed": the answer was lost with the connection, or with an app restart. */
type Answer = "awaited" | "success" | "failure" | "missed";

export type Performer = ReturnType<typeof createPerformer>;

/** Controls one robot of a fleet, from the command until the robot has finished, and stores what the robot is doing. */
export function createPerformer({ ip, accid }: StartedRobot) {
  const client = getClient(ip) ?? createWsClient(urlOf(ip));
  const life = createFlow();
  const robot = () => startedRobot(accid)!;
  /** A newer search may have found the robot at another address. */
  const clientNow = () => connectedClients().find((found) => found.accid === accid) ?? client;
  /** When the robot went out of reach. A failed exit does not reset this time: otherwise, it would prolong the run. */
  let awaySince: number | undefined;

  async function watch(step: Step, read: ReadActivity) {
    const activity = await step(read(clientNow(), accid, awaySince !== undefined));
    awaySince = activity === "away" ? (awaySince ?? performance.now()) : undefined;
    const isLost = awaySince !== undefined && performance.now() - awaySince >= PATIENCE_MS;
    const reach: Reach = activity !== "away" ? "here" : isLost ? "lost" : "away";
    updateStartedRobot(accid, activity === "performing" ? { reach, doing: activity } : { reach });
    return activity;
  }

  /**
   * Polls the robot with `read` until it has finished. `resultOf` is called while the robot is idle. It returns the
   * result, or undefined as long as the robot may begin or answer. `onSeen` is called after each poll that reaches the
   * robot, with whether the robot is idle.
   */
  async function untilFinished(
    step: Step,
    read: ReadActivity,
    resultOf: (idleMs: number) => Doing | undefined,
    onSeen = (_: boolean) => {},
  ) {
    let idleSince: number | undefined;
    for (let seenAt = performance.now(); performance.now() - seenAt < LONGEST_RUN_MS;) {
      // An idle robot is only watched. If it begins again, it gets another exit.
      const activity = await step(watch(step, idleSince === undefined ? read : readActivity));
      if (activity !== "away") {
        seenAt = performance.now();
        onSeen(activity === "idle");
      }
      // A robot that has finished may have been switched off. So it counts as idle even if it is out of reach.
      const isIdle = activity === "idle" || (activity === "away" && hasFinished(robot()));
      idleSince = isIdle ? (idleSince ?? performance.now()) : undefined;
      if (idleSince !== undefined) {
        const idleMs = performance.now() - idleSince;
        const result = hasFinished(robot()) ? undefined : resultOf(idleMs);
        if (result) updateStartedRobot(accid, { doing: result });
        if (hasFinished(robot()) && idleMs >= LATE_MS) return;
      }
      const isUndisturbed = activity === "performing" && read === readActivity;
      await step(pause(isUndisturbed || robot().reach === "lost" ? SLOW_POLL_MS : POLL_MS));
    }
    updateStartedRobot(accid, { doing: "failed" });
  }

  /** Whether an idle robot may still begin to perform. */
  const mayBegin = (idleMs: number) => robot().doing === "ordered" && idleMs < LATE_MS;

  /** Watches a robot that was told to perform. There is no `order` if the app was restarted meanwhile. */
  async function perform(step: Step, order?: Order) {
    let answer: Answer = order ? "awaited" : "missed";
    async function listen({ give, isEnd }: Order) {
      for (let next = give(client.api.boundTo(step)); ;) {
        const { data } = await step(next);
        next = client.waitFor(isEnd, LONGEST_RUN_MS, step.signal);
        // If `next` fails during the pause, the next turn of the loop handles the error.
        next.catch(() => {});
        await step(pause(REPORTED_MS));
        // An answer may have any guid. If the robot is still performing, this answer was for an earlier command.
        if ((await step(readActivity(clientNow(), accid))) === "performing") continue;
        answer = isRefusal(data) ? "failure" : "success";
      }
    }
    if (order)
      listen(order).catch((error) => {
        console.warn("[swarm] no answer from", accid, error);
        if (answer !== "failure") answer = "missed";
      });
    await step(
      untilFinished(step, readActivity, (idleMs) => {
        if (answer === "failure" || isLimpNow(clientNow())) return "failed";
        if (answer === "awaited") return idleMs < SILENT_MS ? undefined : "failed";
        if (mayBegin(idleMs)) return undefined;
        return answer === "success" || robot().doing === "performing" ? "done" : "failed";
      }),
    );
  }

  const run = (task: (step: Step) => Promise<void>) =>
    life.run((step) => {
      step.atEnd((ending) => {
        // Closes the connection if only this performer still has it: a newer search, or another selection of robots,
        // has its own connections.
        if (ending === "replaced" || getClient(ip) === client) return;
        if (!getClient(ip)) leaveDanceModeIfEntered(client);
        client.close();
      });
      return task(step);
    });

  return {
    accid,
    robot,
    /** Sends the command before it returns. */
    perform: (order: Order) => run((step) => perform(step, order)),
    /** Watches the robot after a restart of the app, without disturbing it. */
    lookAfter: () => run((step) => perform(step)),
    /** Sends the exit at once. Resolves with whether the robot has obeyed, as soon as that is known. */
    exit: () =>
      new Promise<boolean>((onSeen) => {
        if (!hasFinished(robot()))
          return run((step) =>
            untilFinished(step, exit, (idleMs) => (mayBegin(idleMs) ? undefined : "interrupted"), onSeen),
          );
        if (client.isConnected()) void exit(client, accid);
        onSeen(true);
      }),
    forget: life.stop,
  };
}
