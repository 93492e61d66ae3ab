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

export type WifiConfigStatus = "idle" | "configuring" | "success" | "failed";
export type WifiConfigOutcome = { allSuccess: boolean; failedDevices: string[]; totalDevices: number };

/** The last mark can be seen. */
const HAND_OVER_AFTER_MS = 500;

/** Puts the robots onto a network, one after the other. */
export function useRobotsTurns(devices: string[], wifi: ChosenWifi, onComplete: (outcome: WifiConfigOutcome) => void) {
  const [statuses, setStatuses] = useState<WifiConfigStatus[]>([]);
  const handingOver = useFlow(async (step, results: WifiConfigStatus[]) => {
    await step(pause(HAND_OVER_AFTER_MS));
    const failedDevices = devices.filter((_, i) => results[i] === "failed");
    onComplete({ allSuccess: failedDevices.length === 0, failedDevices, totalDevices: devices.length });
  });
  const configuring = useFlow(async (step) => {
    step.atEnd(keepScreenOn());
    const results = devices.map((): WifiConfigStatus => "idle");
    const show = (i: number, status: WifiConfigStatus) => {
      results[i] = status;
      setStatuses([...results]);
    };
    // The phone leaves the network where they are.
    keepOnly([]);
    const { wsUrl } = useRobotStore.getState();
    let hotspot = "";
    // Tied to a hotspot, the app reaches neither the cloud nor the fleet.
    step.atEnd(() => hotspot && phoneWifi.leave(hotspot));
    for (const [i, name] of devices.entries()) {
      show(i, "configuring");
      hotspot = name;
      try {
        show(i, (await step(configureRobot(step, name, wsUrl, wifi))) ? "success" : "failed");
      } catch (error) {
        console.warn("[swarm] the Wi-Fi was not set up on", name, error);
        show(i, "failed");
      }
    }
    handingOver.run(results);
  });
  useOnLeave(configuring.stop);
  const start = () => {
    handingOver.stop();
    // The tablet joins one hotspot after the other.
    if (devices.length > 0 && isWifiFree()) configuring.run();
  };
  return { statuses, start, isRunning: configuring.isRunning };
}
