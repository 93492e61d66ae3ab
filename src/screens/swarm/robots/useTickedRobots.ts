import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";
import { type Choice, MOST_ROBOTS, tickRobots, toggleRobot } from "./tickRobots";

const nobody: Choice = { ticked: [], unticked: [] };

/** The connected robots, and which of them shall run a task. */
export function useTickedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const robots = dedupeLanDevicesByAccid(devices).filter(
    ({ connected, accid }) => connected && isZefraOrPemkoHuAccid(accid ?? ""),
  );
  const [choice, setChoice] = useState<Choice>(nobody);
  const tickedOf = (by: Choice) => tickRobots(by, robots, taskDevices);
  const ticked = tickedOf(choice);
  return {
    robots,
    ticked,
    isFull: ticked.length >= MOST_ROBOTS,
    toggle: (ip: string) => setChoice((last) => toggleRobot({ ...last, ticked: tickedOf(last) }, ip)),
    untickAll: () => setChoice(nobody),
  };
}
