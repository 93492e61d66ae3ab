import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** The largest number of robots that can run together. */
const MAX_ROBOTS = 20;

/**
 * The addresses of the robots that the user has selected or deselected. A robot that disappears and comes back is still
 * selected, unless the user has changed the selection meanwhile.
 */
type Choice = { selected: string[]; deselected: string[] };
const nobody: Choice = { selected: [], deselected: [] };
type Listed = { ip: string; accid?: string };

/** The selected robots that are connected, then the robots of the task, except those that the user has deselected. */
export function selectedAddresses({ selected, deselected }: Choice, connected: Listed[], taskDevices: string[]) {
  const stayed = selected.filter((ip) => connected.some((robot) => robot.ip === ip));
  const ofTask = connected.filter(({ ip, accid = "" }) => taskDevices.includes(accid) && !deselected.includes(ip));
  return [...new Set([...stayed, ...ofTask.map(({ ip }) => ip)])].slice(0, MAX_ROBOTS);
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
    isFull: selected.length === MAX_ROBOTS,
    toggle: (ip: string) =>
      setChoice((before) => toggleRobot({ ...before, selected: selectedAddresses(before, robots, taskDevices) }, ip)),
    deselectAll: () => setChoice(nobody),
  };
}
