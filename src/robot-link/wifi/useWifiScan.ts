import { useEffect, useEffectEvent, useState } from "react";

import { pause, useFlow } from "@/core/flow";

import { homeNetworks, type ScannedNetwork } from "./networks";
import { loadWifiListSafely, rescanWifiListSafely } from "./scan";

/** The networks that the tablet sees. At first, these are from its previous scan. */
export function useWifiScan() {
  const [networks, setNetworks] = useState<ScannedNetwork[]>([]);
  const scan = useFlow(async (step, isFresh: boolean) => {
    const found = await step(isFresh ? rescanWifiListSafely() : loadWifiListSafely());
    if (found) setNetworks(homeNetworks(found));
    // Shows the spinner for a moment, even if the scan is quick.
    if (isFresh) await step(pause(500));
  });
  const load = useEffectEvent(() => scan.run(false));
  useEffect(() => load(), []);
  return { networks, isScanning: scan.isRunning, rescan: () => scan.run(true) };
}
