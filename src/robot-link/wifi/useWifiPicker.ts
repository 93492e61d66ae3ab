import { useState } from "react";

import type { TextKey } from "@/texts";

import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";
import { type ConnectTexts, type OnConfigured, useConnectRobotToWifi } from "./useConnectRobotToWifi";
import { useWifiScan } from "./useWifiScan";

export type WifiTexts = ConnectTexts & { connecting: TextKey };
export type WifiPicker = ReturnType<typeof useWifiPicker>;

/**
 * The user picks a network and types its password, and the robot joins it. `WifiList` and `WifiPasswordForm` show this.
 */
export function useWifiPicker(texts: WifiTexts, onConfigured: OnConfigured) {
  const scan = useWifiScan();
  const connection = useConnectRobotToWifi(texts, onConfigured);
  const [chosen, setChosen] = useState<ScannedNetwork>();
  const [typed, setTyped] = useState("");
  const [isRemembered, setIsRemembered] = useState(false);

  /** Without a `network`, this returns to the list. If the robot is joining a network, it continues. */
  function choose(network?: ScannedNetwork) {
    const saved = network && useNetworkStore.getState().getSavedWifi(network.SSID);
    setChosen(network);
    setTyped(saved?.password ?? "");
    setIsRemembered(!!saved);
  }
  function reset() {
    connection.stop();
    choose();
  }
  const connect = () => connection.connect({ network: chosen, password: typed, isRemembered });
  /** True only for the chosen network: the robot may still be joining another one. */
  const isConnecting = !!chosen && isSameSsid(connection.connectingTo?.SSID, chosen.SSID);

  return {
    ...scan,
    chosen,
    choose,
    typed,
    setTyped,
    canConnect: !!typed,
    isRemembered,
    setIsRemembered,
    connect,
    /** Shown in the button while the robot is joining the chosen network. */
    busyLabel: isConnecting ? texts.connecting : undefined,
    /** Stops waiting until the robot has joined the network. The typed password is kept. */
    stop: connection.stop,
    reset,
  };
}
