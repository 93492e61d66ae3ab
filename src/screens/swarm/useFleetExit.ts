import { router } from "expo-router";
import { useEffect, useRef } from "react";
import { AppState } from "react-native";

import { phoneWifi } from "@/platform/phoneWifi";
import { robotNow } from "@/robot-link";

import { leaveFleet } from "./fleet/scan";
import { mayMove, useStartedRobots } from "./run/startedRobots";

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
    // The link to a robot that moves has been kept: another Wi-Fi would end it, and take a fleet's slide from it.
    const isAnyMoving = useStartedRobots.getState().robots.some(mayMove);
    if (isAnyMoving || robotNow().isConnected) return goHome();
    hasLeft.current = true;
    phoneWifi.openWifiSettings().catch((error) => {
      console.warn("connect error", error);
      hasLeft.current = false;
      goHome();
    });
  };
}
