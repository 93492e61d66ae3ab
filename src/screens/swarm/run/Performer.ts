import { isAccepted } from "@/robot-link";
import { pause, type Step } from "@/core/flow";
import type { RobotMessage } from "@/robot-link/robotMessage";

import { libraryStatusOf } from "../checks/libraryStatus";
import type { WsClient } from "../fleet/createWsClient";
import { getClient, idOf } from "../fleet/useLanDeviceStore";
import { interruptOnce } from "./interruptOnce";
import type { Order } from "./order";

/** "lost": gone without an answer, so that it may dance on. */
type End = "done" | "refused" | "lost" | "interrupted";

const LONGEST_RUN_MS = 900_000;
/** After an interrupt, a robot may report for so long that it performs. */
const ECHO_MS = 4_000;
/** One that was interrupted before it had begun does so within that time. */
const LATE_MS = 6_000;
const TRY_AGAIN_AFTER_MS = 250;
/** A robot that goes on has reported so by then. */
const REPORTED_MS = 500;
const STILL_THERE_MS = 3_000;

/** Robots that still owe the end of a run that was interrupted. */
const owing = new Set<string>();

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
  let echoUntil = 0;
  /** It went on after an interrupt: until it says otherwise, no confirmation is taken for its end. */
  let hasGoneOn = false;

  function finish(as: End, why?: string) {
    end = as;
    reason = why;
    tellEnd();
  }

  /** Its part is over, though it may say otherwise for `echoMs`, or begin only now. */
  function rest(echoMs: number) {
    watchedUntil = Date.now() + LATE_MS;
    echoUntil = Date.now() + echoMs;
    if (!isDone()) finish("interrupted");
    closeReplaced();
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
      let reply = await step(Promise.race([give(robot), noticeEnd(step, client)]));
      // Robots may answer under a guid of their own: then this can be the end of an older run.
      if (owing.delete(id)) reply = await step(lastSaid(step, client, reply, isEnd));
      hasTold = true;
      const { result } = reply.data;
      if (end === undefined) finish(isAccepted({ result }) ? "done" : "refused", `result=${result}`);
    } catch (error) {
      if (end === undefined) finish("lost", error instanceof Error ? error.message : "error");
    }
  }

  /** A robot without power closes no socket, and an answer can get lost: neither may keep the run going. */
  async function noticeEnd(step: Step, of: WsClient): Promise<never> {
    for (let idleLooks = 0; idleLooks < 3;) {
      await step(pause(STILL_THERE_MS));
      // Its silence drops the connection, and with it the order.
      const status = await step(libraryStatusOf(of));
      idleLooks = status === "running" ? 0 : idleLooks + 1;
    }
    throw new Error("ended without a word");
  }

  /** As long as the robot goes on, the next message that tells of an end counts. */
  async function lastSaid(step: Step, { waitFor }: WsClient, end: RobotMessage, isEnd: Order["isEnd"]) {
    for (;;) {
      const next = waitFor(isEnd, LONGEST_RUN_MS, life.signal).then((message) => void (end = message));
      next.catch(() => {});
      await step(pause(REPORTED_MS));
      const status = await step(libraryStatusOf(client));
      if (status === "unknown") throw new Error("It may still perform");
      if (status !== "running") return end;
      await step(next);
    }
  }

  /** A newer search, or another choice of robots, has connections of its own. */
  const closeReplaced = () => getClient(ip) !== client && client?.close();
  const openClient = () => (client?.isConnected() ? client : getClient(ip));

  /**
   * Goes out at once. Tells whether the robot's part is over by that. One that is out of reach may come back dancing: it
   * is sought as long as a run may take, ever more rarely.
   */
  async function interrupt() {
    isInterruptWanted.is = false;
    const wish = (isInterruptWanted = { is: true });
    const since = Date.now();
    watchedUntil = since + LONGEST_RUN_MS;
    while (client && wish.is && Date.now() < watchedUntil) {
      const answer = await interruptOnce(client);
      if (answer === "lost" && !isDone()) {
        await pause(TRY_AGAIN_AFTER_MS + (Date.now() - since) / 50);
        continue;
      }
      if (answer === "confirmed") rest(ECHO_MS);
      // One that has just finished has nothing to interrupt.
      return answer === "confirmed" || isDone();
    }
    return false;
  }

  const isDone = () => end === "done" || end === "refused" || end === "interrupted";
  const isWatched = () => (end === "lost" || end === "interrupted") && Date.now() < watchedUntil;
  return {
    ip,
    isOver,
    /** It has answered the order, or confirmed an interrupt. */
    isDone,
    hasSucceeded: () => end === "done",
    perform,
    interrupt,
    isWatched,
    isInReach: () => !!openClient()?.isConnected(),
    /** Whether it is in reach, and performs although its part should be over. */
    async goesOn() {
      const status = isWatched() ? await libraryStatusOf(openClient()) : "unknown";
      if (status === "unknown") return false;
      if (status !== "running") {
        echoUntil = 0;
        hasGoneOn = false;
        if (!isDone()) rest(0);
        return false;
      }
      if (isDone() && !hasGoneOn && Date.now() < echoUntil) return false;
      hasGoneOn = true;
      end = "lost";
      return true;
    },
    /** It is sought and watched no more. */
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
