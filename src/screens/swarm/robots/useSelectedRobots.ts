import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** The largest number of robots that can run together. */
const MAX_ROBOTS = 20;

/**
 * The addresses, in the order in which the robots were selected. A robot that disappears and comes back is still
 * selected, unless the user has changed the selection meanwhile.
 */
type Choice = { selected: string[]; deselected: string[] };
const nobody: Choice = { selected: [], deselected: [] };
type Listed = { ip: string; accid?: string };

/** The selected robots that are there, followed by the task's own robots, unless the user has deselected them. */
export function selectedAddresses({ selected, deselected }: Choice, listed: Listed[], taskDevices: string[]) {
  const stayed = selected.filter((ip) => listed.some((robot) => robot.ip === ip));
  const own = listed.filter(({ ip, accid = "" }) => taskDevices.includes(accid) && !deselected.includes(ip));
  return [...new Set([...stayed, ...own.map(({ ip }) => ip)])].slice(0, MAX_ROBOTS);
}

export function toggleRobot({ selected, deselected }: Choice, ip: string): Choice {
  if (selected.includes(ip))
    return { selected: selected.filter((other) => other !== ip), deselected: [...deselected, ip] };
  return { selected: [...selected, ip].slice(0, MAX_ROBOTS), deselected };
}

/** The connected robots, and which of them are selected for a task. */
export function useSelectedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const robots = dedupeLanDevicesByAccid(
    devices.filter(({ accid = "", connected }) => connected && isZefraOrPemkoHuAccid(accid)),
  );
  const [choice, setChoice] = useState(nobody);
  const selected = selectedAddresses(choice, robots, taskDevices);
  return {
    robots,
    selected,
    /** No further robot can be selected. */
    isFull: selected.length === MAX_ROBOTS,
    toggle: (ip: string) =>
      setChoice((last) => toggleRobot({ ...last, selected: selectedAddresses(last, robots, taskDevices) }, ip)),
    deselectAll: () => setChoice(nobody),
  };
}
