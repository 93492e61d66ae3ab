import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";

import { INTERRUPT_MS } from "./interruptOnce";
import { orderOf, type Order, type Work } from "./order";
import { createPerformer, type Performer } from "./Performer";

type FleetRun = {
  /** "over": interrupted, or its failure was read. "none": there was none, or its page has gone on. */
  phase: "none" | "running" | "completed" | "failed" | "notSynced" | "over";
  /** A robot performs although the run has ended: it has come back so, or begun late. */
  hasStray: boolean;
  /** So many slides still wait for the robots' answers. */
  interrupts: number;
};

/** The run of the fleet. It belongs to no page: wherever the user is, it can be interrupted. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", hasStray: false, interrupts: 0 }));

const LOOK_AGAIN_MS = 500;

const running = createFlow();
const watching = createFlow();
let performers: Performer[] = [];
/** Of earlier runs: they were lost and may come back dancing. */
let missing: Performer[] = [];
const everybody = () => [...performers, ...missing];

/** Starts a task's work on these robots at once, and on no others: they have just passed the checks. */
export function startFleetRun(task: Work | undefined, ips: string[]) {
  endRun((performer) => performer.isWatched() && !performer.isDone() && !ips.includes(performer.ip));
  const order = orderOf(task);
  if (typeof order === "string") return end(order);
  performers = ips.map(createPerformer);
  useFleetRun.setState({ phase: "running" });
  running.run(perform, order);
}

/** The fleet is left: no robot is sought or watched any more. */
export const forgetFleetRun = () => endRun(() => false);

function endRun(isMissing: (performer: Performer) => boolean) {
  running.stop();
  watching.stop();
  for (const performer of everybody()) if (!isMissing(performer)) performer.forget();
  missing = everybody().filter(isMissing);
  performers = [];
}

async function perform(step: Step, order: Order) {
  // All have their order before any answer is waited for.
  for (const performer of performers) void performer.perform(step, order);
  await step(Promise.all(performers.map(({ isOver }) => isOver)));
  await step(interruptLost(step, performers));
  const isDone = performers.length > 0 && performers.every((performer) => performer.hasSucceeded());
  if (!isDone) console.warn("[SwarmRunning] execute failed:", outcomes());
  end(isDone ? "completed" : "failed");
}

function end(phase: FleetRun["phase"]) {
  useFleetRun.setState({ phase });
  watching.run(watch);
}

/** Whoever performs after all brings the slide back, until it has ended. */
async function watch(step: Step) {
  step.atEnd(() => useFleetRun.setState({ hasStray: false }));
  while (everybody().some((performer) => performer.isWatched())) {
    const hasStray = await step(doesAnyGoOn(step, everybody()));
    useFleetRun.setState({ hasStray });
    if (hasStray) await step(interruptLost(step, everybody()));
    else await step(pause(LOOK_AGAIN_MS));
  }
}

/** A robot that has dropped may dance on. One that is back in reach and does so all the same keeps the slide. */
async function interruptLost(step: Step, robots: Performer[]) {
  for (;;) {
    await step(noInterrupt());
    const lost = robots.filter((performer) => !performer.isDone());
    if (lost.length === 0) return;
    await step(inTime(lost.map((performer) => performer.interrupt())));
    if (!(await step(doesAnyGoOn(step, robots)))) return;
    await step(pause(LOOK_AGAIN_MS));
  }
}

/** Never told while a slide is under way: what it stops must not cover it, and the answer would be an old one. */
async function doesAnyGoOn(step: Step, robots: Performer[]) {
  for (;;) {
    await step(noInterrupt());
    const goOn = await step(Promise.all(robots.map((performer) => performer.goesOn())));
    if (useFleetRun.getState().interrupts === 0) return goOn.includes(true);
  }
}

const noInterrupt = () => until(useFleetRun, ({ interrupts }) => interrupts === 0);

/** Whether all robots are still before the slider must work again: it does at the first refusal. */
const inTime = (confirmations: Promise<boolean>[]) =>
  new Promise<boolean>((resolve) => {
    for (const confirmation of confirmations) void confirmation.then((isStill) => isStill || resolve(false));
    void Promise.all(confirmations).then(() => resolve(true));
    setTimeout(resolve, INTERRUPT_MS, false);
  });

/**
 * Interrupts all robots; rejects unless each that may still dance has confirmed it. Once the run has ended, those out of
 * reach are known to be so.
 */
export async function interruptSwarmAction() {
  const isRunning = useFleetRun.getState().phase === "running";
  const mayDance = (performer: Performer) =>
    !performer.isDone() && (isRunning ? performers.includes(performer) : performer.isInReach());
  const needed = everybody().filter(mayDance);
  const confirmations = everybody().map((performer) => ({ performer, confirmed: performer.interrupt() }));
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts + 1 }));
  const awaited = confirmations.filter(({ performer }) => needed.includes(performer));
  const isInterrupted = await inTime(awaited.map(({ confirmed }) => confirmed));
  if (isInterrupted) {
    running.stop();
    const { phase } = useFleetRun.getState();
    end(phase === "running" ? "over" : phase);
  }
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts - 1 }));
  if (isInterrupted) return;
  console.warn("[swarm] interrupt failed:", outcomes());
  throw new Error("interrupt swarm action failed");
}

const outcomes = () => performers.map((performer) => performer.outcome());
