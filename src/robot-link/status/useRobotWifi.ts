import { useIsFocused } from "expo-router";
import { useState } from "react";

import { useEnvStore } from "@/core/buildSwitches";
import { pause, useFlow } from "@/core/flow";
import { useWhile } from "@/core/useWhile";

import { isSuccess } from "../isSuccess";
import { useWebSocket } from "../useWebSocket";
import { dataIfAnswered } from "../wifi/connectRobotToWifi";
import { normalizeSsid } from "../wifi/networks";

/** `isOn`: the robot is on a Wi-Fi network. Undefined until the robot has answered. */
type RobotWifi = { isOn?: boolean; ssid?: string };

const POLL_MS = 2_000;

/** The Wi-Fi network of the robot, polled while the screen is in front. */
export function useRobotWifi() {
  const [wifi, setWifi] = useState<RobotWifi>({});
  const isSim = useEnvStore((state) => state.isSim);
  const isFocused = useIsFocused();
  const { isConnected, robotApi } = useWebSocket({ onClose: () => setWifi({}) });

  const polling = useFlow(async (step) => {
    for (;;) {
      const status = await step(dataIfAnswered(robotApi.boundTo(step).requestWifiConnectionStatus(undefined, 10_000)));
      const isOn = status && isSuccess(status);
      setWifi({ isOn, ssid: isOn && typeof status.ssid === "string" ? normalizeSsid(status.ssid) : undefined });
      await step(pause(POLL_MS));
    }
  });
  useWhile(isConnected && isFocused && !isSim, polling);

  const setConfigured = (ssid: string) => setWifi({ isOn: true, ssid });
  return { wifi: isSim ? {} : wifi, setConfigured };
}
