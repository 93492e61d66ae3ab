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
  isAtRest,
  LONGEST_RUN_MS,
  type Reach,
  startedRobot,
  type StartedRobot,
  updateStartedRobot,
} from "./startedRobots";

const POLL_MS = 250;
/** In milliseconds: how often to poll a robot that performs undisturbed, or one that is lost. */
const SLOW_POLL_MS = 1_000;
/** After its answer, a robot needs up to this time to report whether it still performs. */
const REPORTED_MS = 500;
/** A robot that has been still for so long will not begin to perform. */
const LATE_MS = 6_000;
/** A robot that has been still for so long, and has not answered yet, will not answer. */
const SILENT_MS = 9_000;
/**
 * How long a run waits for a robot that is out of reach. This is longer than one exit takes, so that the user can try
 * the slider again.
 */
const PATIENCE_MS = 15_000;

/** A robot answers when it has finished. "missed": the answer was lost with the connection, or with an app restart. */
type Answer = "awaited" | "success" | "failure" | "missed";

export type Performer = ReturnType<typeof createPerformer>;

/** Controls one robot of a fleet, from the command until the robot rests. It stores what the robot is doing. */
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
   * Polls the robot with `read` until it stays at rest. `restOf` returns the result of a robot that is still, or
   * undefined while the robot may still begin or answer. `onSeen` gets whether the robot is still.
   */
  async function untilRest(
    step: Step,
    read: ReadActivity,
    restOf: (stillMs: number) => Doing | undefined,
    onSeen = (_: boolean) => {},
  ) {
    let stillSince: number | undefined;
    for (let seenAt = performance.now(); performance.now() - seenAt < LONGEST_RUN_MS;) {
      // A robot that is still needs no further exit, unless it begins again.
      const activity = await step(watch(step, stillSince === undefined ? read : readActivity));
      if (activity !== "away") {
        seenAt = performance.now();
        onSeen(activity === "still");
      }
      // A robot that is at rest may have been switched off. Out of reach, it still counts as still.
      const isStill = activity === "still" || (activity === "away" && isAtRest(robot()));
      stillSince = isStill ? (stillSince ?? performance.now()) : undefined;
      if (stillSince !== undefined) {
        const stillMs = performance.now() - stillSince;
        const rest = isAtRest(robot()) ? undefined : restOf(stillMs);
        if (rest) updateStartedRobot(accid, { doing: rest });
        if (isAtRest(robot()) && stillMs >= LATE_MS) return;
      }
      const isUndisturbed = activity === "performing" && read === readActivity;
      await step(pause(isUndisturbed || robot().reach === "lost" ? SLOW_POLL_MS : POLL_MS));
    }
    updateStartedRobot(accid, { doing: "failed" });
  }

  /** Whether a robot that is still may begin to perform. */
  const mayBegin = (stillMs: number) => robot().doing === "ordered" && stillMs < LATE_MS;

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
      untilRest(step, readActivity, (stillMs) => {
        if (answer === "failure" || isLimpNow(clientNow())) return "failed";
        if (answer === "awaited") return stillMs < SILENT_MS ? undefined : "failed";
        if (mayBegin(stillMs)) return undefined;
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
    /** The command has been sent when this returns. */
    perform: (order: Order) => run((step) => perform(step, order)),
    /** Watches the robot after a restart of the app, without disturbing it. */
    lookAfter: () => run((step) => perform(step)),
    /** Sends the exit at once. Resolves with whether the robot has obeyed, as soon as that is known. */
    exit: () =>
      new Promise<boolean>((onSeen) => {
        if (!isAtRest(robot()))
          return run((step) =>
            untilRest(step, exit, (stillMs) => (mayBegin(stillMs) ? undefined : "interrupted"), onSeen),
          );
        if (client.isConnected()) void exit(client, accid);
        onSeen(true);
      }),
    forget: life.stop,
  };
}
