import { useIsFocused } from "expo-router";
import { useRef, useState } from "react";

import { useEnvStore } from "@/core/buildSwitches";

import { isSuccess } from "../isSuccess";
import { useRepeated } from "../useRepeated";
import { useWebSocket } from "../useWebSocket";
import { normalizeSsid } from "../wifi/networks";

/** `isOn` is undefined while it is unknown. */
type RobotWifi = { isOn?: boolean; ssid?: string };

/** The Wi-Fi network of the robot, polled while the screen is in front. */
export function useRobotWifi() {
  const [wifi, setWifi] = useState<RobotWifi>({});
  const isSim = useEnvStore((state) => state.isSim);
  const isFocused = useIsFocused();
  const { isConnected, robotApi } = useWebSocket({ onClose: () => setWifi({}) });

  const isAsking = useRef(false);
  async function poll() {
    if (isAsking.current) return;
    isAsking.current = true;
    try {
      const { data } = await robotApi.requestWifiConnectionStatus(undefined, 10_000);
      const isOn = isSuccess(data);
      setWifi({ isOn, ssid: isOn && typeof data.ssid === "string" ? normalizeSsid(data.ssid) : undefined });
    } catch (error) {
      console.warn("[CustomStatusBar] requestWifiConnectionStatus failed", error);
      setWifi({});
    }
    isAsking.current = false;
  }
  useRepeated(poll, 2_000, isConnected && isFocused && !isSim);

  const setConfigured = (ssid?: string | null) => setWifi({ isOn: true, ssid: ssid ?? undefined });
  return { wifi: isSim ? {} : wifi, setConfigured };
}
