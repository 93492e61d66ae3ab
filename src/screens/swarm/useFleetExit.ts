import { router } from "expo-router";
import { useEffect, useRef } from "react";
import { AppState } from "react-native";

import { phoneWifi } from "@/platform/phoneWifi";
import { useRobotStore } from "@/robot-link";

import { leaveFleet } from "./fleet/scan";
import { lookForStarted } from "./run/fleetRun";

const goHome = () => router.dismissTo("/(home)/home");

/** Releases the robots and leads to the tablet's Wi-Fi settings; whoever comes back from there is on the home hub. */
export function useFleetExit() {
  const hasLeft = useRef(false);
  useEffect(() => {
    const subscription = AppState.addEventListener("change", (state) => {
      if (state !== "active" || !hasLeft.current) return;
      hasLeft.current = false;
      goHome();
    });
    return () => subscription.remove();
  }, []);

  return () => {
    leaveFleet();
    void lookForStarted();
    // A robot that moves has kept the app's own link, which another Wi-Fi would end.
    if (useRobotStore.getState().robot.isConnected) return goHome();
    hasLeft.current = true;
    phoneWifi.openWifiSettings().catch((error) => {
      console.warn("connect error", error);
      hasLeft.current = false;
      goHome();
    });
  };
}
