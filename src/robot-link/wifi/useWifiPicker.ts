import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, type TextKey } from "@/texts";

import { robotNow } from "../useRobotStore";
import { connectRobotToWifi, type WifiChoice } from "./connectRobotToWifi";
import { normalizeSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";
import { useWifiScan } from "./useWifiScan";

export type WifiTexts = Record<"connecting" | "failed" | "wrongPassword", TextKey>;
/** Called with the network's name when the robot has joined it. `step` ends if the user cancels. */
type OnConfigured = (ssid: string, step: Step) => unknown;
export type WifiPicker = ReturnType<typeof useWifiPicker>;

/**
 * Lets the user pick a network and type its password, and makes the robot join this network. `WifiList` and
 * `WifiPasswordForm` are the views.
 */
export function useWifiPicker(texts: WifiTexts, onConfigured: OnConfigured) {
  const scan = useWifiScan();
  const [chosen, setChosen] = useState<ScannedNetwork>();
  const [typed, setTyped] = useState("");
  const [isRemembered, setIsRemembered] = useState(false);

  const joining = useFlow(async (step, credentials: WifiChoice) => {
    const outcome = await step(connectRobotToWifi(step, credentials));
    if (outcome !== "succeeded") return toastApi.error(i18n.t(texts[outcome]));
    toastApi.success(i18n.t("common.components.networkSettings.configureSuccess"));
    await step(onConfigured(normalizeSsid(credentials.network.SSID), step));
  });

  function choose(network: ScannedNetwork) {
    const saved = useNetworkStore.getState().getSavedWifi(network.SSID);
    setChosen(network);
    setTyped(saved?.password ?? "");
    setIsRemembered(!!saved);
  }
  function connect() {
    if (!chosen) return;
    if (!robotNow().isConnected) return toastApi.error(i18n.t("common.components.customStatusBar.connectRobotFirst"));
    joining.run({ network: chosen, password: typed, isRemembered });
  }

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
    /** Shown in the button while the robot is joining the network. */
    busyLabel: joining.isRunning ? texts.connecting : undefined,
    /** After this call, the app no longer waits for the robot to join the network. */
    stop: joining.stop,
    /** Returns to the list. */
    reset: () => {
      joining.stop();
      setChosen(undefined);
    },
  };
}
