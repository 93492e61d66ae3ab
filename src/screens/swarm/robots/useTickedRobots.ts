import { useState } from "react";

import { isZefraOrPemkoHuAccid } from "@/core/robotTypes";

import { dedupeLanDevicesByAccid, useLanDeviceStore } from "../fleet/useLanDeviceStore";
import { MOST_ROBOTS, tickRobots, toggleRobot } from "./tickRobots";

const nobody = { ticked: [], unticked: [] };

/** The connected robots, and which of them shall run a task. */
export function useTickedRobots(taskDevices: string[] = []) {
  const devices = useLanDeviceStore((state) => state.devices);
  const robots = dedupeLanDevicesByAccid(devices).filter(
    ({ connected, accid }) => connected && isZefraOrPemkoHuAccid(accid ?? ""),
  );
  const [choice, setChoice] = useState<Parameters<typeof tickRobots>[0]>(nobody);
  const ticked = tickRobots(choice, robots, taskDevices);
  if (ticked !== choice.ticked) setChoice({ ...choice, ticked });
  return {
    robots,
    ticked,
    isFull: ticked.length >= MOST_ROBOTS,
    toggle: (ip: string) => setChoice((last) => toggleRobot(last, ip)),
    untickAll: () => setChoice(nobody),
  };
}
