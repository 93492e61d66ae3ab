import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, type TextKey } from "@/texts";

import { useWebSocket } from "../useWebSocket";
import { type Credentials, handOver } from "./handOver";
import { normalizeSsid } from "./networks";

export type HandoverTexts = Record<"selectNetworkFirst" | "succeeded" | "refused" | "wrongPassword", TextKey>;

/** Puts the robot onto a network and tells the user how it went; `onConfigured` gets the network's name. */
export function useWifiHandover(texts: HandoverTexts, onConfigured: (ssid: string) => void) {
  const { isConnected } = useWebSocket();
  const flow = useFlow(async (step, credentials: Credentials) => {
    const outcome = await step(handOver(step, credentials));
    if (outcome !== "succeeded") return toastApi.error(i18n.t(texts[outcome]));
    toastApi.success(i18n.t(texts.succeeded));
    onConfigured(normalizeSsid(credentials.network.SSID));
  });

  function connect({
    network,
    password,
    isRemembered,
  }: Omit<Credentials, "network"> & { network?: Credentials["network"] }) {
    if (!network) toastApi.error(i18n.t(texts.selectNetworkFirst));
    else if (!isConnected) toastApi.error(i18n.t("common.components.customStatusBar.connectRobotFirst"));
    else flow.run({ network, password, isRemembered });
  }
  return { connect, stop: flow.stop, isConnecting: flow.isRunning };
}
