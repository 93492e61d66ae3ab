import { useRef } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { settings } from "@/core/settings";
import { i18n, type TextKey } from "@/texts";

import { robotApi } from "../link";
import { useWebSocket } from "../useWebSocket";
import { readMessage } from "../watchers/readMessage";
import { isSameSsid, normalizeSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";

export type HandoverTexts = Record<"selectNetworkFirst" | "succeeded" | "refused" | "wrongPassword", TextKey>;
/** What is handed over, compared and remembered, whatever the fields hold by then. */
export type Credentials = { network: ScannedNetwork; password: string; isRemembered: boolean };

const MOST_POLLS = 8;
const POLL_INTERVAL = 2_000;
const CONNECT_TIMEOUT = 30_000;
const STATUS_TIMEOUT = 8_000;

const admin = () => ({ router_admin_password: settings.routerAdminPassword });

/** What `request_connect_wifi` carries. */
export const wifiCredentials = ({ SSID, frequency = 0 }: ScannedNetwork, password: string) => ({
  wifi_band: frequency < 3_000 ? 1 : 0,
  wifi_ssid: SSID,
  wifi_password: password,
  ...admin(),
});

/** Puts the robot onto a network, and tells the user how it went; `onConfigured` gets the name that the robot reports. */
export function useWifiHandover(texts: HandoverTexts, onConfigured: (ssid: string) => void) {
  const { fire, next, isConnected } = useReplies();

  const handover = useFlow(async (step, { network, password, isRemembered }: Credentials) => {
    fire("request_connect_wifi", wifiCredentials(network, password));
    const reply = await step(next("response_connect_wifi", CONNECT_TIMEOUT));
    if (reply?.result !== "success") return toastApi.error(i18n.t(texts.refused));

    for (let polls = 0; polls < MOST_POLLS; polls++) {
      await step(pause(POLL_INTERVAL));
      fire("request_wifi_connection_status", admin());
      const status = await step(next("response_wifi_connection_status", STATUS_TIMEOUT));
      if (status?.result !== "success" || !isSameSsid(status.ssid, network.SSID)) continue;

      const { setConnectedWifi, removeSavedWifi } = useNetworkStore.getState();
      if (isRemembered) setConnectedWifi({ ssid: network.SSID, password, connectedAt: Date.now() });
      else removeSavedWifi(network.SSID);
      toastApi.success(i18n.t(texts.succeeded));
      return onConfigured(normalizeSsid(network.SSID));
    }
    toastApi.error(i18n.t(texts.wrongPassword));
  });

  const connect = (credentials: Partial<Credentials>) => {
    const { network, password = "", isRemembered = false } = credentials;
    if (isConnected && network) handover.run({ network, password, isRemembered });
    else toastApi.error(i18n.t(texts.selectNetworkFirst));
  };
  return { connect, stop: handover.stop, isConnecting: handover.isRunning };
}

/** The robot's replies by their title alone: it may give them another `guid`. */
function useReplies() {
  const listener = useRef<(text: string) => void>(undefined);
  const { isConnected } = useWebSocket({ onMessage: (text) => listener.current?.(text) });

  const next = (title: string, timeoutMs: number) =>
    new Promise<Record<string, unknown> | undefined>((resolve) => {
      const timer = setTimeout(() => resolve(undefined), timeoutMs);
      listener.current = (text) => {
        const message = readMessage(text);
        if (message?.title !== title) return;
        clearTimeout(timer);
        resolve(message.data);
      };
    });
  return { fire: robotApi.fire, next, isConnected };
}
