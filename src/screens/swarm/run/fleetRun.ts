import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";

import { dedupeLanDevicesByAccid, idOf } from "../fleet/useLanDeviceStore";
import { orderOf, type Work } from "./order";
import { createPerformer, type Performer } from "./Performer";
import { isAtRest, mayMove, startedRobot, type StartedRobot, useStartedRobots } from "./startedRobots";

export type FleetRun = {
  /** "over": interrupted, or its failure was read. "none": there was none, or its page has gone on. */
  phase: "none" | "running" | "completed" | "failed" | "notSynced" | "over";
  /** So many slides still wait for the robots. */
  interrupts: number;
  /** A finger is on the slide's knob, which must not vanish under it. */
  isHeld: boolean;
};

/** The run of the fleet. It belongs to no page: wherever the user is, it can be interrupted. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", interrupts: 0, isHeld: false }));
/** Neither is a slide under way, nor may one be. */
export const isLeftAlone = ({ interrupts, isHeld }: FleetRun) => interrupts === 0 && !isHeld;

const SLIDE_MS = 10_000;

const running = createFlow();
/** All that were started, by their accids: one that was lost in an earlier run may come back dancing. */
const performers = new Map<string, Performer>();
/** Those of this run. */
let cast: Performer[] = [];

/** Starts a task's work on these robots at once, and on no others: they have just passed the checks. */
export function startFleetRun(task: Work | undefined, ips: string[]) {
  running.stop();
  const order = orderOf(task);
  if (typeof order === "string") return useFleetRun.setState({ phase: order });
  const robots = ips.map((ip): StartedRobot => ({ ip, accid: idOf(ip), startedAt: Date.now(), doing: "ordered" }));
  cast = take(dedupeLanDevicesByAccid(robots));
  useFleetRun.setState({ phase: "running" });
  // All have their order before any answer is waited for.
  for (const performer of cast) performer.perform(order);
  running.run(awaitEnd);
}

/** From now on, they are looked after anew. */
function take(robots: StartedRobot[]) {
  const accids = robots.map(({ accid }) => accid);
  for (const accid of accids) performers.get(accid)?.forget();
  const others = useStartedRobots.getState().robots.filter(({ accid }) => !accids.includes(accid));
  useStartedRobots.setState({ robots: [...others, ...robots] });
  return robots.map((robot) => {
    const performer = createPerformer(robot);
    performers.set(robot.accid, performer);
    return performer;
  });
}

async function awaitEnd(step: Step) {
  do {
    // Never told while a slide is under way: what it stops must not cover it, and the answer would be an old one.
    await step(until(useFleetRun, isLeftAlone));
    await step(until(useStartedRobots, () => !cast.some((performer) => performer.isIt(mayMove))));
  } while (!isLeftAlone(useFleetRun.getState()));
  const doings = cast.map(({ accid }) => startedRobot(accid)?.doing);
  const areAll = (...wanted: typeof doings) => doings.length > 0 && doings.every((doing) => wanted.includes(doing));
  const phase = areAll("done") ? "completed" : areAll("done", "interrupted") ? "over" : "failed";
  if (phase === "failed") console.warn("[SwarmRunning] execute failed:", doings);
  useFleetRun.setState({ phase });
}

/**
 * Interrupts all robots; rejects unless each that may still move is seen at rest. Once the run has ended, those out of
 * reach are known to be so.
 */
export async function interruptSwarmAction() {
  const isRunning = useFleetRun.getState().phase === "running";
  const obeying = [...performers.values()].map(async (performer) => {
    const isAwaited = isRunning && cast.includes(performer) ? !performer.isIt(isAtRest) : performer.isIt(mayMove);
    const hasObeyed = performer.interrupt();
    if (isAwaited && !(await hasObeyed)) throw new Error(`${performer.accid} goes on`);
  });
  useFleetRun.setState(({ interrupts }) => ({ interrupts: interrupts + 1 }));
  const haveAllObeyed = Promise.all(obeying).then(
    () => true,
    () => false,
  );
  // The slider must work again by then, whatever the robots do.
  const isInterrupted = await Promise.race([haveAllObeyed, pause(SLIDE_MS).then(() => false)]);
  if (isInterrupted) running.stop();
  useFleetRun.setState(({ phase, interrupts }) => ({
    phase: isInterrupted && phase === "running" ? "over" : phase,
    interrupts: interrupts - 1,
  }));
  if (isInterrupted) return;
  console.warn("[swarm] interrupt failed:", useStartedRobots.getState().robots);
  throw new Error("interrupt swarm action failed");
}

/** Robots dance on when the app is restarted: looks for them, so that the slide is back in sight. */
export async function lookForStarted() {
  await until(useStartedRobots, ({ _hasHydrated }) => _hasHydrated);
  for (const performer of take(useStartedRobots.getState().robots)) performer.lookAfter();
}

/** For the page of a run that there is not: it has failed, unless a reload in mid-dance has made the app forget it. */
export async function endMissingRun() {
  await until(useStartedRobots, ({ _hasHydrated }) => _hasHydrated);
  if (useFleetRun.getState().phase !== "none") return;
  useFleetRun.setState({ phase: useStartedRobots.getState().robots.some(mayMove) ? "over" : "failed" });
}
