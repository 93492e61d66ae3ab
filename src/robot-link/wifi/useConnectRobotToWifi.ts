import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, type TextKey } from "@/texts";

import { useWebSocket } from "../useWebSocket";
import { type Credentials, connectRobotToWifi } from "./connectRobotToWifi";
import { normalizeSsid, type ScannedNetwork } from "./networks";

export type ConnectTexts = Record<"failed" | "wrongPassword", TextKey>;
/** Called with the network's name when the robot has joined it. `step` ends if the user cancels. */
export type OnConfigured = (ssid: string, step: Step) => unknown;

/** Connects the robot to a network and tells the user the outcome. */
export function useConnectRobotToWifi(texts: ConnectTexts, onConfigured: OnConfigured) {
  const { isConnected } = useWebSocket();
  const [latest, setLatest] = useState<ScannedNetwork>();
  const flow = useFlow(async (step, credentials: Credentials) => {
    const outcome = await step(connectRobotToWifi(step, credentials));
    // By now, the user may have chosen another network.
    const about = { description: credentials.network.SSID };
    if (outcome !== "succeeded") return toastApi.error(i18n.t(texts[outcome]), about);
    toastApi.success(i18n.t("common.components.networkSettings.configureSuccess"), about);
    await step(onConfigured(normalizeSsid(credentials.network.SSID), step));
  });

  function connect({ network, ...credentials }: Omit<Credentials, "network"> & { network?: ScannedNetwork }) {
    if (!network) return toastApi.error(i18n.t("common.components.networkSettings.selectNetworkFirst"));
    if (!isConnected) return toastApi.error(i18n.t("common.components.customStatusBar.connectRobotFirst"));
    setLatest(network);
    flow.run({ network, ...credentials });
  }
  return { connect, stop: flow.stop, connectingTo: flow.isRunning ? latest : undefined };
}
