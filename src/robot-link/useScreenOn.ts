import { useEffect } from "react";

import { keepScreenOn } from "@/platform/keepScreenOn";

import { useFirmwareUpgradeStore } from "./firmware/useFirmwareUpgradeStore";
import { useRobotStore } from "./useRobotStore";

/**
 * Keeps the tablet's screen on while the app is needed by a robot. When the screen turns off, Android stops the app,
 * and with it everything that the app does for the robot.
 */
export function useScreenOn() {
  const isLinked = useRobotStore(({ robot }) => robot.isConnected);
  // While a robot restarts with new firmware, it is not connected.
  const isUpgrading = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isNeeded = isLinked || isUpgrading;
  useEffect(() => (isNeeded ? keepScreenOn() : undefined), [isNeeded]);
}
