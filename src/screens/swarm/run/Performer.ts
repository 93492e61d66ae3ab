import { createFlow, pause, type Step } from "@/core/flow";
import { isAccepted } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import { createWsClient, type WsClient } from "../fleet/createWsClient";
import { PORT } from "../fleet/meet";
import { getClient } from "../fleet/useLanDeviceStore";
import type { Order } from "./order";
import { interrupt, interruptIfPerforming, look, type Sight } from "./sight";
import {
  type Doing,
  isAtRest,
  LONGEST_RUN_MS,
  mayMove,
  startedRobot,
  type StartedRobot,
  tellDoing,
} from "./startedRobots";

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
export function createPerformer({ ip, accid, startedAt }: StartedRobot) {
  const client = getClient(ip) ?? meetAgain(ip);
  const life = createFlow();
  const tell = (doing: Doing) => tellDoing(accid, doing);
  const isIt = (wanted: (robot: StartedRobot) => boolean) => wanted(startedRobot(accid)!);
  const isOnlyOrdered = () => isIt(({ doing }) => doing === "ordered");
  /** Since when it is out of reach. Slides that have failed meanwhile make nobody wait longer. */
  let awaySince: number | undefined;

  async function perform(step: Step, order: Order) {
    try {
      const { data } = await step(endOf(step, order));
      const rest = isAccepted(data) ? "done" : "failed";
      if (rest === "failed") tell(rest);
      if (!(await step(settles(step, rest)))) await step(untilRest(step, look, rest));
    } catch (error) {
      console.warn("[swarm]", accid, "is lost:", error);
      await step(untilRest(step, interruptIfPerforming, "failed"));
    }
  }

  /**
   * Looks after the robot until it is at rest. One that is out of reach is sought as long as a run may take, ever more
   * rarely. `onSeen` hears whether it has obeyed.
   */
  async function untilRest(
    step: Step,
    see: typeof look,
    rest: Doing,
    { since = Date.now(), onSeen = (_: boolean) => {} } = {},
  ) {
    for (let deadline = since + LONGEST_RUN_MS; Date.now() < deadline;) {
      const sight: Sight = await step(see(client, accid));
      if (sight !== "lost") onSeen(sight === "still");
      awaySince = sight === "lost" ? (awaySince ?? Date.now()) : undefined;
      if (sight === "still" && (await step(settles(step, rest)))) return;
      if (sight !== "lost") deadline = Date.now() + LONGEST_RUN_MS;
      const awayMs = awaySince ? Date.now() - awaySince : 0;
      tell(!awaySince ? "performing" : awayMs < PATIENCE_MS ? "sought" : "lost");
      await step(pause(LOOK_AGAIN_MS + awayMs / 50));
    }
    tell("failed");
  }

  /** It is still: at rest, unless it begins only now. Tells whether it has stayed so. */
  async function settles(step: Step, rest: Doing) {
    if (!isOnlyOrdered()) tell(rest);
    for (const deadline = Date.now() + LATE_MS; Date.now() < deadline;) {
      const sight = await step(look(client, accid));
      if (sight === "performing" || (sight === "lost" && isOnlyOrdered())) return false;
      await step(pause(LOOK_AGAIN_MS));
    }
    tell(rest);
    return true;
  }

  /**
   * The answer that tells of the order's end. Robots may answer under a guid of their own: then it can be the end of an
   * older run, and as long as the robot goes on, the next one counts.
   */
  async function endOf(step: Step, { give, isEnd }: Order) {
    let told = give(client.api.until(step));
    const silence = noticeSilence(step);
    for (;;) {
      const end = await step(Promise.race([told, silence]));
      told = client.waitFor(isEnd, LONGEST_RUN_MS, step.signal);
      told.catch(() => {});
      await step(pause(REPORTED_MS));
      const status = await step(libraryStatusOf(client));
      if (status === "unknown") throw new Error("It may still perform");
      if (status !== "running") return end;
    }
  }

  /** A robot without power closes no socket, and an answer can get lost: neither may keep the run going. */
  async function noticeSilence(step: Step): Promise<never> {
    for (let seenAt = Date.now(); Date.now() - seenAt < SILENT_MS;) {
      await step(pause(isOnlyOrdered() ? LOOK_AGAIN_MS : STILL_THERE_MS));
      // Its silence drops the connection, and with it the order.
      if ((await step(libraryStatusOf(client))) !== "running") continue;
      seenAt = Date.now();
      if (isOnlyOrdered()) tell("performing");
    }
    throw new Error("ended without a word");
  }

  const run = (task: (step: Step) => Promise<void>) =>
    life.run((step) => {
      step.atEnd((ending) => ending !== "replaced" && closeOwn());
      return task(step);
    });
  /** A newer search, or another choice of robots, has connections of its own. */
  const closeOwn = () => getClient(ip) !== client && client.close();

  return {
    accid,
    mayMove: () => isIt(mayMove),
    isAtRest: () => isIt(isAtRest),
    /** The order is out when this returns. */
    perform: (order: Order) => run((step) => perform(step, order)),
    /** After a restart: it may dance on, and is not disturbed. */
    lookAfter: () => run((step) => untilRest(step, look, "done", { since: startedAt })),
    /** Goes out at once. Resolves once it is known whether the robot has obeyed. */
    interrupt: () =>
      new Promise<boolean>((onSeen) => {
        if (!isIt(isAtRest)) return run((step) => untilRest(step, interrupt, "interrupted", { onSeen }));
        if (client.isConnected()) void interrupt(client, accid);
        onSeen(true);
      }),
    forget() {
      life.stop();
      closeOwn();
    },
  };
}

function meetAgain(ip: string) {
  const client: WsClient = createWsClient(`ws://${ip}:${PORT}`, {
    onMessage: ({ accid }) => void (typeof accid === "string" && (client.accid = accid)),
  });
  return client;
}
