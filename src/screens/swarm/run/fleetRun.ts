import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { isActionEnd } from "@/robot-link/robotApi";

import type { SwarmTask } from "../tasks/useSwarmTaskStore";
import { createPerformer, INTERRUPT_MS, type Order, type Performer } from "./Performer";

type FleetRun = {
  /** "over": interrupted, or its failure was read. "none": there was none, or its page has gone on. */
  phase: "none" | "running" | "completed" | "failed" | "notSynced" | "over";
  /** So many slides still wait for the robots' answers. */
  interrupts: number;
};

/** The run of the fleet. It belongs to no page: wherever the user is, it can be interrupted. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", interrupts: 0 }));

const AGAIN_MS = 1_000;

const running = createFlow();
let performers: Performer[] = [];

type Work = Pick<SwarmTask, "workMapping" | "workSource" | "workActionNames" | "workMusicNames">;

/** Starts a task's work on these robots at once, and on no others: they have just passed the checks. */
export function startFleetRun(task: Work | undefined, ips: string[]) {
  forgetFleetRun();
  const order = orderOf(task);
  if (typeof order === "string") return useFleetRun.setState({ phase: order });
  performers = ips.map(createPerformer);
  useFleetRun.setState({ phase: "running" });
  running.run(perform, order);
}

/** No robot is sought any more. */
export function forgetFleetRun() {
  performers.forEach((performer) => performer.forget());
}

function orderOf(task?: Work): Order | "failed" | "notSynced" {
  const { workSource, workMapping, workActionNames = [], workMusicNames = [] } = task ?? {};
  if (workSource === "choreography") {
    const work = { name: workActionNames.join(","), music: workMusicNames.join(",") };
    return work.name ? { give: (robot) => robot.requestActionSync(work), isEnd: isActionEnd } : "notSynced";
  }
  if (!workMapping) return "failed";
  return {
    give: (robot) => robot.requestFleetDance(workMapping),
    isEnd: ({ title, data }) => title === "response_dance" && data?.result != null,
  };
}

async function perform(step: Step, order: Order) {
  // All have their order before any answer is waited for.
  for (const performer of performers) void performer.perform(step, order);
  await step(Promise.all(performers.map(({ isOver }) => isOver)));
  await step(noInterrupt());
  await step(interruptLost(step));
  const isDone = performers.length > 0 && performers.every((performer) => performer.hasSucceeded());
  if (!isDone) {
    const outcomes = performers.map((performer) => performer.outcome());
    console.warn("[SwarmRunning] execute failed:", outcomes);
  }
  useFleetRun.setState({ phase: isDone ? "completed" : "failed" });
}

/** A robot that has dropped may dance on. One that is back in reach and does so all the same keeps the slide. */
async function interruptLost(step: Step) {
  for (;;) {
    const lost = performers.filter((performer) => !performer.isDone());
    if (lost.length === 0) return;
    await step(inTime(lost.map((performer) => performer.interrupt())));
    const goOn = await step(Promise.all(lost.map((performer) => performer.goesOn())));
    await step(noInterrupt());
    if (!goOn.includes(true)) return;
    await step(pause(AGAIN_MS));
  }
}

/** A stop that works must not be covered by the end of what it stops. */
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
    useFleetRun.setState({ phase: "over" });
  }
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts - 1 }));
  if (isInterrupted) return;
  console.warn(
    "[swarm] interrupt failed:",
    performers.map((performer) => performer.outcome()),
  );
  throw new Error("interrupt swarm action failed");
}
