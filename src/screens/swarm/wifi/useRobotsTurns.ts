import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { phoneWifi } from "@/platform/phoneWifi";
import { useRobotStore } from "@/robot-link";
import { isWifiFree } from "@/robot-link/linkEnd";

import { keepOnly } from "../fleet/scan";
import { configureRobot } from "./configureRobot";
import type { ChosenWifi } from "./WifiSelectionStep";

type WifiConfigStatus = "busy" | "done" | "failed";

/** So long the last mark is in sight. */
const SEEN_MS = 500;

/** Puts the robots onto a network, one after the other, and hands over which are not there. */
export function useRobotsTurns(devices: string[], wifi: ChosenWifi, onComplete: (failedDevices: string[]) => void) {
  /** Of those whose turn has come. */
  const [statuses, setStatuses] = useState<WifiConfigStatus[]>([]);
  const { run, stop, isRunning } = useFlow(async (step) => {
    step.atEnd(keepScreenOn());
    const ended: WifiConfigStatus[] = [];
    // The phone leaves the network where they are.
    keepOnly([]);
    const { wsUrl } = useRobotStore.getState();
    let hotspot = "";
    // Tied to a hotspot, the app reaches neither the cloud nor the fleet.
    step.atEnd(() => hotspot && phoneWifi.leave(hotspot));
    for (const name of devices) {
      setStatuses([...ended, "busy"]);
      hotspot = name;
      try {
        ended.push((await step(configureRobot(step, name, wsUrl, wifi))) ? "done" : "failed");
      } catch (error) {
        console.warn("[swarm] the Wi-Fi was not set up on", name, error);
        ended.push("failed");
      }
    }
    setStatuses(ended);
    await step(pause(SEEN_MS));
    onComplete(devices.filter((_, i) => ended[i] === "failed"));
  });
  useOnLeave(stop);
  const start = () => {
    // The tablet joins one hotspot after the other.
    if (devices.length > 0 && isWifiFree()) run();
  };
  // While the last mark is in sight, another try may begin: then nothing is handed over.
  return { statuses, start, isRunning: isRunning && statuses.includes("busy") };
}
