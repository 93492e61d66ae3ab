import { pause, type Step } from "@/core/flow";

import type { WsClient } from "../fleet/createWsClient";
import { enterDanceMode } from "../fleet/danceMode";
import { reconnectRobots } from "../fleet/scan";
import { getClient } from "../fleet/useLanDeviceStore";
import { libraryStatusesOf } from "./libraryStatus";

/** The robot that prevents a run, and the reason. */
export type RunBlocker = { kind: "posture" | "battery" | "running"; ip: string };
/** Undefined if nothing prevents the run. A string names the check that was not possible. */
type Finding = RunBlocker | "queryStatusFailed" | "batteryCheckTimeout" | undefined;

/** In milliseconds: how long the robots may take to report their state and their battery level. */
const STATE_MS = 8_000;
const BATTERY_MS = 15_000;
/**
 * `totalMs`: how long the robots may take to enter the mode of the action library. `answerMs`: how long each robot may
 * take to answer whether it is in this mode.
 */
const ENTRY = { totalMs: 5_000, answerMs: 1_500 };
const POLL_MS = 100;
/** In percent. A robot with less battery prevents the run. */
const LOWEST_BATTERY = 30;
const isWalking = (status?: string) => status === "Walk" || status === "HighkneeWalk";

/**
 * Checks that all robots answer, are not busy, are in the mode of the action library, and have enough battery. Robots
 * that are not in that mode are switched to it. `onReady` is called when only the batteries are left to check.
 */
export async function checkFleet(step: Step, ips: string[], onReady: () => void): Promise<Finding> {
  const statuses = await step(askAll(step, ips));
  if (statuses.includes("unknown")) return "queryStatusFailed";
  const running = ips.find((_, i) => statuses[i] === "running");
  if (running) return { kind: "running", ip: running };
  const outside = ips.filter((_, i) => statuses[i] !== "inLibrary");
  const blocker = await step(enterLibrary(step, outside));
  if (blocker) return blocker;
  onReady();
  return step(checkBatteries(step, ips));
}

/**
 * Robots that were switched off, for example for another battery, are reconnected and asked again. A robot without power
 * does not close its connection, so only the first question shows that it was gone.
 */
async function askAll(step: Step, ips: string[]) {
  const statuses = await step(libraryStatusesOf(ips));
  if (ips.every((ip) => getClient(ip)?.isConnected())) return statuses;
  await step(reconnectRobots(step, ips));
  return step(libraryStatusesOf(ips));
}

async function enterLibrary(step: Step, ips: string[]): Promise<Finding> {
  const statuses = await step(latestReports(step, ips, "status", STATE_MS));
  if (!statuses) return "queryStatusFailed";
  const resting = ips.find((_, i) => !isWalking(statuses[i]));
  if (resting) return { kind: "posture", ip: resting };

  const haveAgreed = await step(Promise.all(ips.map((ip) => enterDanceMode(getClient(ip)))));
  const refusing = ips.find((_, i) => !haveAgreed[i]);
  if (refusing) {
    console.warn("[swarm] enter_dance_mode failed:", refusing, haveAgreed);
    return { kind: "posture", ip: refusing };
  }
  await step(waitForLibrary(step, ips));
  return undefined;
}

/**
 * Robots need a moment to change their mode. A robot that does not confirm the change in time does not prevent the run.
 */
async function waitForLibrary(step: Step, ips: string[]) {
  let pending = ips;
  for (const deadline = performance.now() + ENTRY.totalMs; ; await step(pause(POLL_MS))) {
    const statuses = await step(libraryStatusesOf(pending, ENTRY.answerMs));
    pending = pending.filter((_, i) => statuses[i] !== "inLibrary");
    if (pending.length === 0) return;
    if (performance.now() >= deadline) return console.warn("[swarm] action library barrier timeout:", pending);
  }
}

async function checkBatteries(step: Step, ips: string[]): Promise<Finding> {
  const batteries = await step(latestReports(step, ips, "battery", BATTERY_MS));
  if (!batteries) return "batteryCheckTimeout";
  const low = ips.find((_, i) => batteries[i]! < LOWEST_BATTERY);
  return low ? { kind: "battery", ip: low } : undefined;
}

/**
 * The latest value of a field from each robot, as soon as all robots have reported it. Undefined if that takes too
 * long.
 */
async function latestReports<Field extends keyof WsClient["reported"]>(
  step: Step,
  ips: string[],
  field: Field,
  timeoutMs: number,
) {
  for (const deadline = performance.now() + timeoutMs; ; await step(pause(POLL_MS))) {
    const values = ips.map((ip) => getClient(ip)?.reported[field]);
    if (values.every((value) => value !== undefined)) return values;
    if (performance.now() >= deadline) return undefined;
  }
}
