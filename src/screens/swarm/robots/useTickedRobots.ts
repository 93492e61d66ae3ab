import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** The largest number of robots that can run together. */
const MAX_ROBOTS = 20;

/**
 * The addresses, in the order in which the robots were ticked. A robot that disappears and comes back is still ticked,
 * unless the user has changed the selection meanwhile.
 */
type Choice = { ticked: string[]; unticked: string[] };
const nobody: Choice = { ticked: [], unticked: [] };
type Listed = { ip: string; accid?: string };

/** The ticked robots that are there, followed by the task's own robots, unless the user has unticked them. */
export function tickRobots({ ticked, unticked }: Choice, listed: Listed[], taskDevices: string[]) {
  const stayed = ticked.filter((ip) => listed.some((robot) => robot.ip === ip));
  const own = listed.filter(({ ip, accid = "" }) => taskDevices.includes(accid) && !unticked.includes(ip));
  return [...new Set([...stayed, ...own.map(({ ip }) => ip)])].slice(0, MAX_ROBOTS);
}

export function toggleRobot({ ticked, unticked }: Choice, ip: string): Choice {
  if (ticked.includes(ip)) return { ticked: ticked.filter((other) => other !== ip), unticked: [...unticked, ip] };
  return { ticked: [...ticked, ip].slice(0, MAX_ROBOTS), unticked };
}

/** The connected robots, and which of them are selected for a task. */
export function useTickedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const known = devices.filter(({ accid = "" }) => isZefraOrPemkoHuAccid(accid));
  const robots = dedupeLanDevicesByAccid(known.filter(({ connected }) => connected));
  const [choice, setChoice] = useState(nobody);
  const ticked = tickRobots(choice, robots, taskDevices);
  return {
    robots,
    /** The addresses of the robots whose connection was lost. */
    gone: known.flatMap(({ connected, ip }) => (connected ? [] : ip)),
    ticked,
    /** No further robot can be ticked. */
    isFull: ticked.length === MAX_ROBOTS,
    toggle: (ip: string) =>
      setChoice((last) => toggleRobot({ ...last, ticked: tickRobots(last, robots, taskDevices) }, ip)),
    untickAll: () => setChoice(nobody),
  };
}
