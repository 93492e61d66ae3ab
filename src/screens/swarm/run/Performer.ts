import { createFlow, pause, type Step } from "@/core/flow";
import { isRefusal } from "@/robot-link";
import type { RobotMessage } from "@/robot-link/robotMessage";

import { createWsClient } from "../fleet/createWsClient";
import { leaveDanceModeIfLed } from "../fleet/danceMode";
import { urlOf } from "../fleet/meet";
import { connectedClients, getClient } from "../fleet/useLanDeviceStore";
import type { Order } from "./order";
import { interrupt, interruptIfPerforming, look } from "./sight";
import { type Doing, isAtRest, LONGEST_RUN_MS, startedRobot, type StartedRobot, tellDoing } from "./startedRobots";

/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;
const LOOK_AGAIN_MS = 250;
const STILL_THERE_MS = 3_000;
/** By then, a robot has begun or never will. */
const LATE_MS = 6_000;
/** One that has not performed for so long has ended without a word. */
const SILENT_MS = 9_000;
/** So long a run waits for a robot that is out of reach, longer than a slide: there is time for another one. */
const PATIENCE_MS = 15_000;

export type Performer = ReturnType<typeof createPerformer>;

/** Leads one robot from its order to its rest. It does one thing at a time, and `Doing` tells what the robot does. */
export function createPerformer({ ip, accid, doing }: StartedRobot) {
  const client = getClient(ip) ?? createWsClient(urlOf(ip));
  const life = createFlow();
  const tell = (now: Doing) => tellDoing(accid, now);
  const isIt = (wanted: (robot: StartedRobot) => boolean) => wanted(startedRobot(accid)!);
  /** A newer search may have found it at another address. */
  const clientNow = () => connectedClients().find((found) => found.accid === accid) ?? client;
  /** Nobody has seen it perform, and it has not refused. */
  let mayBegin = doing === "ordered";
  /** Since when it is out of reach. Slides that have failed meanwhile make nobody wait longer. */
  let awaySince: number | undefined;

  /** Tells what is seen of the robot; `rest` is what it means that it is still. */
  async function watch(step: Step, rest?: Doing, see = look) {
    const sight = await step(see(clientNow(), accid));
    awaySince = sight === "lost" ? (awaySince ?? performance.now()) : undefined;
    if (sight === "performing") {
      mayBegin = false;
      tell("performing");
    }
    if (sight === "still" && rest && !mayBegin) tell(rest);
    // Whoever has come to rest may be switched off.
    if (awaySince && !isIt(isAtRest)) tell(performance.now() - awaySince < PATIENCE_MS ? "sought" : "lost");
    return sight;
  }

  /** Whether it is at rest, and stays so. */
  async function settles(step: Step, rest: Doing) {
    for (const deadline = performance.now() + LATE_MS; performance.now() < deadline;) {
      const sight = await step(watch(step, rest));
      if (sight === "performing" || (sight === "lost" && !isIt(isAtRest))) return false;
      await step(pause(LOOK_AGAIN_MS));
    }
    tell(rest);
    return true;
  }

  /**
   * Looks after the robot until it is at rest. One that is out of reach is sought as long as a run may take, ever more
   * rarely. `onSeen` hears whether it has obeyed.
   */
  async function untilRest(step: Step, see: typeof look, rest: Doing, onSeen = (_: boolean) => {}) {
    for (let deadline = performance.now() + LONGEST_RUN_MS; performance.now() < deadline;) {
      const sight = await step(watch(step, rest, see));
      if (sight !== "lost") {
        onSeen(sight === "still");
        deadline = performance.now() + LONGEST_RUN_MS;
      }
      if (sight === "still" && (await step(settles(step, rest)))) return;
      await step(pause(LOOK_AGAIN_MS + (awaySince ? performance.now() - awaySince : 0) / 50));
    }
    tell("failed");
  }

  /**
   * An order is answered at its end. Robots may answer under a guid of their own: then it can be the end of an older run,
   * and if the robot goes on, or begins only now, the next one counts.
   */
  async function perform(step: Step, { give, isEnd }: Order) {
    try {
      for (let told = give(client.api.until(step)); ;) {
        const end = await step(endOf(step, told));
        if (end) told = client.waitFor(isEnd, LONGEST_RUN_MS, step.signal);
        told.catch(() => {});
        await step(pause(REPORTED_MS));
        const isDone = !!end && !isRefusal(end.data);
        if (!isDone) mayBegin = false;
        if (await step(settles(step, isDone ? "done" : "failed"))) return;
        if (awaySince) throw new Error("It may still perform");
      }
    } catch (error) {
      console.warn("[swarm]", accid, "is lost:", error);
      await step(untilRest(step, interruptIfPerforming, "failed"));
    }
  }

  /** None, if it has not performed for long: one without power closes no socket, and an answer can get lost. */
  async function endOf(step: Step, told: Promise<RobotMessage>) {
    for (let seenAt = performance.now(); performance.now() - seenAt < SILENT_MS;) {
      const end = await step(Promise.race([told, pause(mayBegin ? LOOK_AGAIN_MS : STILL_THERE_MS)]));
      if (end) return end;
      // Its silence drops the connection, and with it the order.
      if ((await step(watch(step))) === "performing") seenAt = performance.now();
    }
  }

  const run = (task: (step: Step) => Promise<void>) =>
    life.run((step) => {
      step.atEnd((ending) => {
        // A newer search, or another choice of robots, has connections of its own.
        if (ending === "replaced" || getClient(ip) === client) return;
        if (!getClient(ip)) leaveDanceModeIfLed(client);
        client.close();
      });
      return task(step);
    });

  return {
    accid,
    isIt,
    /** The order is out when this returns. */
    perform: (order: Order) => run((step) => perform(step, order)),
    /** After a restart: it may dance on, and is not disturbed. */
    lookAfter: () => run((step) => untilRest(step, look, "done")),
    /** Goes out at once. Resolves once it is known whether the robot has obeyed. */
    interrupt: () =>
      new Promise<boolean>((onSeen) => {
        if (!isIt(isAtRest)) return run((step) => untilRest(step, interrupt, "interrupted", onSeen));
        if (client.isConnected()) void interrupt(client, accid);
        onSeen(true);
      }),
    forget: life.stop,
  };
}
