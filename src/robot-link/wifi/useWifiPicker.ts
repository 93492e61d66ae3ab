import { useState } from "react";

import type { TextKey } from "@/texts";

import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";
import { type HandoverTexts, type OnConfigured, useWifiHandover } from "./useWifiHandover";
import { useWifiScan } from "./useWifiScan";

export type WifiTexts = HandoverTexts & { connecting: TextKey };
export type WifiPicker = ReturnType<typeof useWifiPicker>;

/**
 * The user picks a network and types its password, and the robot joins it. `WifiList` and `WifiPasswordForm` show this.
 */
export function useWifiPicker(texts: WifiTexts, onConfigured: OnConfigured) {
  const scan = useWifiScan();
  const handover = useWifiHandover(texts, onConfigured);
  const [chosen, setChosen] = useState<ScannedNetwork>();
  const [typed, setTyped] = useState("");
  const [isRemembered, setIsRemembered] = useState(false);
  /** Used for joining, but never shown: another person may have typed it. */
  const saved = useNetworkStore(({ getSavedWifi }) => chosen && getSavedWifi(chosen.SSID)?.password);

  /** Without a `network`, this returns to the list. A hand-over that is running continues. */
  function choose(network?: ScannedNetwork) {
    setChosen(network);
    setTyped("");
    setIsRemembered(!!network && !!useNetworkStore.getState().getSavedWifi(network.SSID));
  }
  function reset() {
    handover.stop();
    choose();
  }
  const password = typed || saved || "";
  const connect = () => handover.connect({ network: chosen, password, isRemembered });

  return {
    texts,
    ...scan,
    chosen,
    choose,
    typed,
    setTyped,
    hasSaved: !!saved,
    canConnect: !!password,
    isRemembered,
    setIsRemembered,
    connect,
    /** True only for the chosen network: the robot may still be joining another one. */
    isConnecting: !!chosen && isSameSsid(handover.connectingTo?.SSID, chosen.SSID),
    /** Cancels a hand-over. The typed password is kept. */
    stop: handover.stop,
    reset,
  };
}
