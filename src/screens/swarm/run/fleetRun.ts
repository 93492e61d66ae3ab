import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { succeeds } from "@/platform/succeeds";

import { dedupeLanDevicesByAccid, idOf } from "../fleet/useLanDeviceStore";
import { orderOf, type Work } from "./order";
import { createPerformer, type Performer } from "./Performer";
import { hasFinished, mayMove, type StartedRobot, useStartedRobots } from "./startedRobots";

export type FleetRun = {
  /**
   * "over": the user has ended the run with the exit slider, or has read that it failed. "none": there was no run, or
   * its screen has opened the next one.
   */
  phase: "none" | "running" | "completed" | "failed" | "notSynced" | "over";
  /** How many uses of the exit slider still wait for the robots. */
  exits: number;
  /** The user is touching the slider, so it must not disappear. */
  isHeld: boolean;
};

/** The run of the fleet. It belongs to no screen, so that the user can end it from anywhere. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", exits: 0, isHeld: false }));
/** The user is not touching the exit slider, and no exit is waiting for the robots. */
export const isExitIdle = ({ exits, isHeld }: FleetRun) => exits === 0 && !isHeld;

const EXIT_MS = 10_000;

const running = createFlow();
/**
 * All robots that were started, by their ids. A robot that was lost in an earlier run may still be performing when it
 * is back.
 */
const performers = new Map<string, Performer>();
/** The robots of the current run. */
let current: Performer[] = [];

/** Starts a task's work on these robots, and on no others. They have just passed the checks. */
export function startFleetRun(task: Work | undefined, ips: string[]) {
  running.stop();
  const order = orderOf(task);
  if (typeof order === "string") return useFleetRun.setState({ phase: order });
  const robots = ips.map((ip): StartedRobot => ({
    ip,
    accid: idOf(ip),
    startedAt: Date.now(),
    doing: "ordered",
    reach: "here",
  }));
  current = replacePerformers(dedupeLanDevicesByAccid(robots));
  useFleetRun.setState({ phase: "running" });
  // All robots get the command before the app waits for an answer.
  for (const performer of current) performer.perform(order);
  running.run(waitForEnd);
}

/** Creates performers for these robots. Earlier performers of the same robots end. */
function replacePerformers(robots: StartedRobot[]) {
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

async function waitForEnd(step: Step) {
  do {
    // The result has to wait for an exit: it would cover the slider, and the exit may still change it.
    await step(until(useFleetRun, isExitIdle));
    await step(until(useStartedRobots, () => !current.some(({ robot }) => mayMove(robot()))));
  } while (!isExitIdle(useFleetRun.getState()));
  const doings = current.map(({ robot }) => robot().doing);
  const areAll = (...wanted: typeof doings) => doings.length > 0 && doings.every((doing) => wanted.includes(doing));
  const phase = areAll("done") ? "completed" : areAll("done", "interrupted") ? "over" : "failed";
  if (phase === "failed") console.warn("[SwarmRunning] execute failed:", doings);
  useFleetRun.setState({ phase });
}

/**
 * Ends the performance of all robots that this app has started. Rejects unless every robot that may still move becomes
 * idle. During a run, this includes the robots that are out of reach.
 */
export async function interruptSwarmAction() {
  const isRunning = useFleetRun.getState().phase === "running";
  const obeying = [...performers.values()].map(async (performer) => {
    const robot = performer.robot();
    const isAwaited = isRunning && current.includes(performer) ? !hasFinished(robot) : mayMove(robot);
    const hasObeyed = performer.exit();
    if (isAwaited && !(await hasObeyed)) throw new Error(`${performer.accid} goes on`);
  });
  useFleetRun.setState(({ exits }) => ({ exits: exits + 1 }));
  // After this time, the user can use the slider again, whatever the robots do.
  const haveExited = await Promise.race([succeeds(Promise.all(obeying)), pause(EXIT_MS).then(() => false)]);
  if (haveExited) running.stop();
  useFleetRun.setState(({ phase, exits }) => ({
    phase: haveExited && phase === "running" ? "over" : phase,
    exits: exits - 1,
  }));
  if (haveExited) return;
  console.warn("[swarm] interrupt failed:", useStartedRobots.getState().robots);
  throw new Error("interrupt swarm action failed");
}

/** After a restart of the app, looks for the robots that may still perform. Meanwhile, the exit slider is shown. */
export async function findStartedRobots() {
  await until(useStartedRobots, ({ _hasHydrated }) => _hasHydrated);
  for (const performer of replacePerformers(useStartedRobots.getState().robots)) performer.lookAfter();
}

/**
 * Called by the screen of a run. If there is no run, the screen was opened by its address, which counts as a failed
 * run, or the page was reloaded while robots perform.
 */
export async function endMissingRun() {
  await until(useStartedRobots, ({ _hasHydrated }) => _hasHydrated);
  if (useFleetRun.getState().phase !== "none") return;
  useFleetRun.setState({ phase: useStartedRobots.getState().robots.some(mayMove) ? "over" : "failed" });
}
