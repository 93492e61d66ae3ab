import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useOnLeave } from "@/core/useOnLeave";
import { keepScreenOn } from "@/platform/keepScreenOn";
import { phoneWifi } from "@/platform/phoneWifi";
import { useRobotStore } from "@/robot-link";
import { canChangeTabletWifi } from "@/robot-link/linkEnd";

import { disconnectAllExcept } from "../fleet/scan";
import { connectOverHotspot } from "./connectOverHotspot";
import type { ChosenWifi } from "./WifiSelectionStep";

type WifiConfigStatus = "busy" | "done" | "failed";

/** In milliseconds: how long the results are shown before the next step opens. */
const SHOWN_MS = 500;

/** Connects the robots to a network, one after the other, and calls `onComplete` with those that have not joined. */
export function useWifiSetup(devices: string[], wifi: ChosenWifi, onComplete: (failedDevices: string[]) => void) {
  /** The statuses of the robots whose turn has come, in the order of `devices`. */
  const [statuses, setStatuses] = useState<WifiConfigStatus[]>([]);
  const { run, stop, isRunning } = useFlow(async (step) => {
    step.atEnd(keepScreenOn());
    const ended: WifiConfigStatus[] = [];
    // The tablet is about to leave the network of these robots.
    disconnectAllExcept([]);
    const { wsUrl } = useRobotStore.getState();
    let hotspot = "";
    // On a robot's hotspot, the app reaches neither the cloud nor the fleet.
    step.atEnd(() => hotspot && phoneWifi.leave(hotspot));
    for (const name of devices) {
      setStatuses([...ended, "busy"]);
      hotspot = name;
      try {
        ended.push((await step(connectOverHotspot(step, name, wsUrl, wifi))) ? "done" : "failed");
      } catch (error) {
        console.warn("[swarm] the Wi-Fi was not set up on", name, error);
        ended.push("failed");
      }
    }
    setStatuses(ended);
    await step(pause(SHOWN_MS));
    onComplete(devices.filter((_, i) => ended[i] === "failed"));
  });
  useOnLeave(stop);
  const start = () => {
    // The tablet is about to join other networks.
    if (devices.length > 0 && canChangeTabletWifi()) run();
  };
  // While the results are shown, the user can already start another attempt. `onComplete` then gets only its results.
  return { statuses, start, isRunning: isRunning && statuses.includes("busy") };
}
