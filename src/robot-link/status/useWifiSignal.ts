import { useState } from "react";

import { phoneWifi } from "@/platform/phoneWifi";

import { useRepeated } from "../useRepeated";
import { rssiToLevel } from "../wifi/networks";

type Options = { interval?: number; enabled?: boolean };

/** How well the tablet hears its own Wi-Fi, read every `interval` milliseconds. */
export function useWifiSignal({ interval = 5_000, enabled = true }: Options = {}) {
  /** In dBm. */
  const [rssi, setRssi] = useState<number>();
  const [loading, setLoading] = useState(false);

  async function refresh() {
    setLoading(true);
    try {
      setRssi(await phoneWifi.signalStrength());
    } catch (error) {
      console.warn("Failed to get WiFi signal strength:", error);
      setRssi(undefined);
    }
    setLoading(false);
  }

  useRepeated(refresh, interval, enabled);

  return { level: rssi === undefined ? undefined : rssiToLevel(rssi), rssi, loading, refresh };
}
