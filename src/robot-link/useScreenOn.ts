import { useEffect } from "react";

import { keepScreenOn } from "@/platform/keepScreenOn";

import { useFirmwareUpgradeStore } from "./firmware/useFirmwareUpgradeStore";
import { useRobotStore } from "./useRobotStore";

/**
 * Keeps the screen on. When it turns off, Android stops the app, and with it everything that the app does for the
 * robot.
 */
export function useScreenOn() {
  const isLinked = useRobotStore(({ robot }) => robot.isConnected);
  /** The robot is disconnected for a while, but will come back. */
  const isUpgrading = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isNeeded = isLinked || isUpgrading;
  useEffect(() => (isNeeded ? keepScreenOn() : undefined), [isNeeded]);
}
