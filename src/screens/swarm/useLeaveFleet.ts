import { router } from "expo-router";
import { useEffect, useRef } from "react";
import { AppState } from "react-native";

import { phoneWifi } from "@/platform/phoneWifi";
import { robotNow } from "@/robot-link";
import { useMoving } from "@/robot-link/linkEnd";

import { leaveFleet } from "./fleet/scan";

const goHome = () => router.dismissTo("/(home)/home");

/**
 * Disconnects all robots and opens the tablet's Wi-Fi settings. When the user comes back from there, the home screen is
 * open.
 */
export function useLeaveFleet() {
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
    // The tablet must stay on its Wi-Fi while a robot is connected or a fleet may be moving: otherwise nothing could
    // stop them.
    if (useMoving.getState().isFleetMoving || robotNow().isConnected) return goHome();
    hasLeft.current = true;
    phoneWifi.openWifiSettings().catch((error) => {
      console.warn("connect error", error);
      hasLeft.current = false;
      goHome();
    });
  };
}
