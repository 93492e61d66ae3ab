import { pause, type Step } from "@/core/flow";
import { lan } from "@/platform/lan";
import type { RobotMessage } from "@/robot-link/robotMessage";

import { libraryStatusOf } from "../checks/libraryStatus";
import type { WsClient } from "../fleet/createWsClient";
import { getClient, idOf } from "../fleet/useLanDeviceStore";
import type { Order } from "./order";

/** "lost": gone without an answer, so that it may dance on. */
type End = "done" | "refused" | "lost" | "interrupted";

export const INTERRUPT_MS = 10_000;
/** A robot that comes back into reach dancing is interrupted all the same, for so long. */
const STUBBORN_MS = 120_000;
/** One that was interrupted before it had begun does so within that time. */
const LATE_MS = 5_000;
/** Short, since only a few connections may open at a time: robots that are gone must not keep others from their stop. */
const CONNECT_MS = 2_000;
/** Freshly connected, a robot reports within that time. */
const SIGN_OF_LIFE_MS = 3_000;
const TRY_AGAIN_AFTER_MS = 250;
const LONGEST_RUN_MS = 900_000;
/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;

/** Robots that still owe the end of a run that was interrupted. */
const owing = new Set<string>();
const isAccepted = (result: unknown) => result == null || result === "" || result === "success";

export type Performer = ReturnType<typeof createPerformer>;

/** One robot in one run. */
export function createPerformer(ip: string) {
  const client = getClient(ip);
  const id = idOf(ip);
  const life = new AbortController();
  const robot = client?.api.until(life);
  let end: End | undefined;
  let reason: string | undefined;
  let tellEnd = () => {};
  /** Its part in the run is over, or it is lost. */
  const isOver = new Promise<void>((resolve) => (tellEnd = resolve));
  let isInterruptWanted = { is: false };
  /** Until then it may perform although its part is over. */
  let watchedUntil = 0;

  function finish(as: End, why?: string) {
    end = as;
    reason = why;
    tellEnd();
  }

  /** The order is out when this returns. */
  async function perform(step: Step, { give, isEnd }: Order) {
    if (!client || !robot) return finish("lost", "disconnect");
    let hasTold = false;
    step.atEnd(() => {
      life.abort();
      if (!hasTold) owing.add(id);
    });
    try {
      let reply = await step(give(robot));
      // Robots may answer under a guid of their own: then this can be the end of an older run.
      if (owing.delete(id)) reply = await step(lastSaid(step, client, reply, isEnd));
      hasTold = true;
      const { result } = reply.data;
      if (end === undefined) finish(isAccepted(result) ? "done" : "refused", `result=${result}`);
    } catch (error) {
      if (end === undefined) finish("lost", error instanceof Error ? error.message : "error");
    }
  }

  /** As long as the robot goes on, the next message that tells of an end counts. */
  async function lastSaid(step: Step, { waitFor }: WsClient, end: RobotMessage, isEnd: Order["isEnd"]) {
    for (;;) {
      const next = waitFor(isEnd, LONGEST_RUN_MS, life.signal).then((message) => void (end = message));
      next.catch(() => {});
      await step(pause(REPORTED_MS));
      const status = await step(libraryStatusOf(ip));
      if (status === "unknown") throw new Error("It may still perform");
      if (status !== "running") return end;
      await step(next);
    }
  }

  /** A newer search has connections of its own. */
  const closeReplaced = () => getClient(ip) !== client && client?.close();

  /** Goes out at once. Tells whether the robot's part is over by that; as long as it is out of reach, it is sought. */
  async function interrupt() {
    isInterruptWanted.is = false;
    const wish = (isInterruptWanted = { is: true });
    watchedUntil = Date.now() + STUBBORN_MS;
    while (client && wish.is && Date.now() < watchedUntil) {
      const answer = await interruptOnce(client);
      if (answer === "lost" && !isDone()) {
        await pause(TRY_AGAIN_AFTER_MS);
        continue;
      }
      if (answer === "confirmed") {
        watchedUntil = Date.now() + LATE_MS;
        if (!isDone()) finish("interrupted");
      }
      closeReplaced();
      // One that has just finished has nothing to interrupt.
      return answer === "confirmed" || isDone();
    }
    return false;
  }

  const isDone = () => end === "done" || end === "refused" || end === "interrupted";
  const isWatched = () => (end === "lost" || end === "interrupted") && Date.now() < watchedUntil;
  return {
    isOver,
    /** It has answered the order, or confirmed an interrupt. */
    isDone,
    hasSucceeded: () => end === "done",
    perform,
    interrupt,
    isWatched,
    /** Whether it is in reach, and performs although its part should be over. */
    async goesOn() {
      if (!isWatched() || (await libraryStatusOf(ip)) !== "running") return false;
      // Also one that has confirmed an interrupt, and began only then.
      end = "lost";
      return true;
    },
    /** Another run has begun, or the fleet is left: it is sought no more. */
    forget() {
      isInterruptWanted.is = false;
      watchedUntil = 0;
      // An interrupt that still waits for its connection would end the next run.
      closeReplaced();
    },
    /** For the log. */
    outcome: () => ({
      ip,
      accid: client?.accid ?? "",
      ok: end === "done",
      reason: end === "done" ? undefined : reason,
    }),
  };
}

/** "lost" also for a robot that says nothing at all: the next try gets a new connection. */
async function interruptOnce(client: WsClient) {
  try {
    if (!client.isConnected()) await lan.inTurn(() => client.connect(CONNECT_MS));
    const reply = client.api.requestInterruptActionJoystick(INTERRUPT_MS);
    client.expectSign(SIGN_OF_LIFE_MS);
    return isAccepted((await reply).data.result) ? "confirmed" : "refused";
  } catch {
    return "lost";
  }
}
