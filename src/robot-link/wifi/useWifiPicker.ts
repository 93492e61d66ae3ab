import { useState } from "react";

import type { TextKey } from "@/texts";

import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";
import { type HandoverTexts, type OnConfigured, useWifiHandover } from "./useWifiHandover";
import { useWifiScan } from "./useWifiScan";

export type WifiTexts = HandoverTexts & { connecting: TextKey };
export type WifiPicker = ReturnType<typeof useWifiPicker>;

/** The user picks a network and types its password; the robot is put onto it. WifiList and WifiPasswordForm show it. */
export function useWifiPicker(texts: WifiTexts, onConfigured: OnConfigured) {
  const scan = useWifiScan();
  const handover = useWifiHandover(texts, onConfigured);
  const [chosen, setChosen] = useState<ScannedNetwork>();
  const [typed, setTyped] = useState("");
  const [isRemembered, setIsRemembered] = useState(false);
  /** Good for joining, but never shown: somebody else may have typed it. */
  const saved = useNetworkStore(({ getSavedWifi }) => chosen && getSavedWifi(chosen.SSID)?.password);

  /** Without a network, back to the list: a hand-over goes on. */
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
    /** To the chosen network: a hand-over of another one may go on. */
    isConnecting: !!chosen && isSameSsid(handover.connectingTo?.SSID, chosen.SSID),
    /** Ends a hand-over; what was typed stays. */
    stop: handover.stop,
    reset,
  };
}
