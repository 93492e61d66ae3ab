import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";

/** So many robots may run together. */
const MOST_ROBOTS = 20;

/** The user's word on a robot, by its address. Who is gone may come back. */
type Choice = Record<string, boolean>;
type Listed = { ip: string; accid?: string };

/** The addresses of those whom the user has ticked, and of the task's own robots unless he has unticked them. */
export function tickRobots(choice: Choice, listed: Listed[], taskDevices: string[]) {
  const chosen = listed.filter(({ ip }) => choice[ip]);
  const own = listed.filter(({ ip, accid = "" }) => !(ip in choice) && taskDevices.includes(accid));
  return [...chosen, ...own].slice(0, MOST_ROBOTS).map(({ ip }) => ip);
}

/** The connected robots, and which of them shall run a task. */
export function useTickedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const robots = dedupeLanDevicesByAccid(devices).filter(
    ({ connected, accid }) => connected && isZefraOrPemkoHuAccid(accid ?? ""),
  );
  const [choice, setChoice] = useState<Choice>({});
  const ticked = tickRobots(choice, robots, taskDevices);
  return {
    robots,
    ticked,
    /** No other one may be ticked. */
    isFull: ticked.length === MOST_ROBOTS,
    toggle: (ip: string) =>
      setChoice((last) => ({ ...last, [ip]: !tickRobots(last, robots, taskDevices).includes(ip) })),
    untickAll: () => setChoice({}),
  };
}
