import { useEffect } from "react";

import { keepScreenOn } from "@/platform/keepScreenOn";

import { useFirmwareUpgradeStore } from "./firmware/useFirmwareUpgradeStore";
import { useRobotStore } from "./useRobotStore";

/** A tablet that goes dark stops the app, and with it whatever the app does for its robot. */
export function useScreenOn() {
  const isLinked = useRobotStore(({ robot }) => robot.isConnected);
  /** The robot is gone for a while, but not for good. */
  const isUpgrading = useFirmwareUpgradeStore(({ step }) => step >= 2);
  const isNeeded = isLinked || isUpgrading;
  useEffect(() => (isNeeded ? keepScreenOn() : undefined), [isNeeded]);
}
