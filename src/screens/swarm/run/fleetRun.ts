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

/** Starts a task's work on these robots at once, and on no others: they have just passed the checks. */
export function startFleetRun(task: Work | undefined, ips: string[]) {
  forgetFleetRun();
  const order = orderOf(task);
  if (typeof order === "string") return useFleetRun.setState({ phase: order });
  performers = ips.map(createPerformer);
  useFleetRun.setState({ phase: "running" });
  running.run(perform, order);
}

/** No robot is sought or watched any more. */
export function forgetFleetRun() {
  running.stop();
  watching.stop();
  performers.forEach((performer) => performer.forget());
}

async function perform(step: Step, order: Order) {
  // All have their order before any answer is waited for.
  for (const performer of performers) void performer.perform(step, order);
  await step(Promise.all(performers.map(({ isOver }) => isOver)));
  await step(interruptLost(step));
  const isDone = performers.length > 0 && performers.every((performer) => performer.hasSucceeded());
  if (!isDone) console.warn("[SwarmRunning] execute failed:", outcomes());
  useFleetRun.setState({ phase: isDone ? "completed" : "failed" });
  watching.run(watch);
}

/** Whoever performs after all brings the slide back, until it has ended. */
async function watch(step: Step) {
  step.atEnd(() => useFleetRun.setState({ hasStray: false }));
  while (performers.some((performer) => performer.isWatched())) {
    const hasStray = await step(doesAnyGoOn(step));
    useFleetRun.setState({ hasStray });
    if (hasStray) await step(interruptLost(step));
    else await step(pause(LOOK_AGAIN_MS));
  }
}

/** A robot that has dropped may dance on. One that is back in reach and does so all the same keeps the slide. */
async function interruptLost(step: Step) {
  for (;;) {
    await step(noInterrupt());
    const lost = performers.filter((performer) => !performer.isDone());
    if (lost.length === 0) return;
    await step(inTime(lost.map((performer) => performer.interrupt())));
    if (!(await step(doesAnyGoOn(step)))) return;
    await step(pause(LOOK_AGAIN_MS));
  }
}

/** Never told while a slide is under way: what it stops must not cover it, and the answer would be an old one. */
async function doesAnyGoOn(step: Step) {
  for (;;) {
    await step(noInterrupt());
    const goOn = await step(Promise.all(performers.map((performer) => performer.goesOn())));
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

/** Interrupts all robots of the run; rejects unless each that may still dance has confirmed it. */
export async function interruptSwarmAction() {
  const open = performers.filter((performer) => !performer.isDone());
  const confirmations = performers.map((performer) => ({ performer, confirmed: performer.interrupt() }));
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts + 1 }));
  const needed = confirmations.filter(({ performer }) => open.includes(performer));
  const isInterrupted = await inTime(needed.map(({ confirmed }) => confirmed));
  if (isInterrupted) {
    running.stop();
    useFleetRun.setState(({ phase }) => ({ phase: phase === "running" ? "over" : phase }));
    watching.run(watch);
  }
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts - 1 }));
  if (isInterrupted) return;
  console.warn("[swarm] interrupt failed:", outcomes());
  throw new Error("interrupt swarm action failed");
}

const outcomes = () => performers.map((performer) => performer.outcome());
