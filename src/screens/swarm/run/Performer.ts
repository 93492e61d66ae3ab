import { createFlow, pause, type Step } from "@/core/flow";
import { isAccepted } from "@/robot-link";

import { libraryStatusOf } from "../checks/libraryStatus";
import { createWsClient, type WsClient } from "../fleet/createWsClient";
import { PORT } from "../fleet/meet";
import { getClient } from "../fleet/useLanDeviceStore";
import type { Order } from "./order";
import { interrupt, look, type Sight } from "./sight";
import { type Doing, isAtRest, LONGEST_RUN_MS, startedRobot, type StartedRobot, tellDoing } from "./startedRobots";

/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;
const LOOK_AGAIN_MS = 250;
const STILL_THERE_MS = 3_000;
/** One that says it is done before it has begun does so within that time. */
const LATE_MS = 6_000;
/** So long a run waits for a robot that is out of reach. */
export const PATIENCE_MS = 10_000;

export type Performer = ReturnType<typeof createPerformer>;

/** Leads one robot from its order to its rest. It does one thing at a time, and `Doing` tells what the robot does. */
export function createPerformer({ ip, accid, startedAt }: StartedRobot) {
  const client = getClient(ip) ?? meetAgain(ip);
  const life = createFlow();
  const tell = (doing: Doing) => tellDoing(accid, doing);

  async function perform(step: Step, order: Order) {
    try {
      const { data } = await step(endOf(step, client, order));
      const rest = isAccepted(data) ? "done" : "failed";
      tell(rest);
      if (await step(beginsLate(step))) await step(untilRest(step, look, rest));
    } catch (error) {
      console.warn("[swarm]", accid, "is lost:", error);
      await step(untilRest(step, interrupt, "failed"));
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
    let seenAt = Date.now();
    for (let deadline = since + LONGEST_RUN_MS; Date.now() < deadline;) {
      const sight: Sight = await step(see(client, accid));
      if (sight === "still") {
        tell(rest);
        onSeen(true);
        if (!(await step(beginsLate(step)))) return;
      } else if (sight === "performing") {
        onSeen(false);
      }
      if (sight !== "lost") [seenAt, deadline] = [Date.now(), Date.now() + LONGEST_RUN_MS];
      const awayMs = Date.now() - seenAt;
      tell(sight !== "lost" ? "performing" : awayMs < PATIENCE_MS ? "sought" : "lost");
      await step(pause(LOOK_AGAIN_MS + awayMs / 50));
    }
    tell("failed");
  }

  async function beginsLate(step: Step) {
    for (const deadline = Date.now() + LATE_MS; Date.now() < deadline;) {
      if ((await step(look(client, accid))) === "performing") return true;
      await step(pause(LOOK_AGAIN_MS));
    }
    return false;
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
    /** The order is out when this returns. */
    perform: (order: Order) => run((step) => perform(step, order)),
    /** After a restart: it may dance on, and is not disturbed. */
    lookAfter: () => run((step) => untilRest(step, look, "done", { since: startedAt })),
    /** Goes out at once. Resolves once it is known whether the robot has obeyed. */
    interrupt: () =>
      new Promise<boolean>((onSeen) => {
        const robot = startedRobot(accid);
        if (robot && !isAtRest(robot)) return run((step) => untilRest(step, interrupt, "interrupted", { onSeen }));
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

/**
 * The answer that tells of the order's end. Robots may answer under a guid of their own: then it can be the end of an
 * older run, and as long as the robot goes on, the next one counts.
 */
async function endOf(step: Step, client: WsClient, { give, isEnd }: Order) {
  const silence = noticeSilence(step, client);
  let told = give(client.api.until(step));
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
async function noticeSilence(step: Step, client: WsClient): Promise<never> {
  for (let idleLooks = 0; idleLooks < 3;) {
    await step(pause(STILL_THERE_MS));
    // Its silence drops the connection, and with it the order.
    const status = await step(libraryStatusOf(client));
    idleLooks = status === "running" ? 0 : idleLooks + 1;
  }
  throw new Error("ended without a word");
}
