import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** So many robots may run together. */
const MOST_ROBOTS = 20;

/** By their addresses, in the order in which they were ticked. Who is gone may come back, unless others were ticked since. */
type Choice = { ticked: string[]; unticked: string[] };
const nobody: Choice = { ticked: [], unticked: [] };
type Listed = { ip: string; accid?: string };

/** Those of the choice who are there, and then the task's own robots unless the user has unticked them. */
export function tickRobots({ ticked, unticked }: Choice, listed: Listed[], taskDevices: string[]) {
  const stayed = ticked.filter((ip) => listed.some((robot) => robot.ip === ip));
  const own = listed.filter(({ ip, accid = "" }) => taskDevices.includes(accid) && !unticked.includes(ip));
  return [...new Set([...stayed, ...own.map(({ ip }) => ip)])].slice(0, MOST_ROBOTS);
}

export function toggleRobot({ ticked, unticked }: Choice, ip: string): Choice {
  if (ticked.includes(ip)) return { ticked: ticked.filter((other) => other !== ip), unticked: [...unticked, ip] };
  return { ticked: [...ticked, ip].slice(0, MOST_ROBOTS), unticked };
}

/** The connected robots, and which of them shall run a task. */
export function useTickedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const known = devices.filter(({ accid = "" }) => isZefraOrPemkoHuAccid(accid));
  const robots = dedupeLanDevicesByAccid(known.filter(({ connected }) => connected));
  const [choice, setChoice] = useState(nobody);
  const ticked = tickRobots(choice, robots, taskDevices);
  return {
    robots,
    /** The addresses of those that have dropped. */
    gone: known.flatMap(({ connected, ip }) => (connected ? [] : ip)),
    ticked,
    /** No other one may be ticked. */
    isFull: ticked.length === MOST_ROBOTS,
    toggle: (ip: string) =>
      setChoice((last) => toggleRobot({ ...last, ticked: tickRobots(last, robots, taskDevices) }, ip)),
    untickAll: () => setChoice(nobody),
  };
}
