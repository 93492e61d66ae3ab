import { pause, type Step } from "@/core/flow";
import { settings } from "@/platform/settings";

import { link, robotApi } from "../link";
import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";

/** What is sent, compared and remembered, whatever the user types meanwhile. */
export type Credentials = { network: ScannedNetwork; password: string; isRemembered: boolean };
type Outcome = "succeeded" | "refused" | "wrongPassword";

const CONNECT_TIMEOUT = 30_000;
const STATUS_TIMEOUT = 8_000;
const POLL_INTERVAL = 2_000;
const MOST_POLLS = 8;

const admin = () => ({ router_admin_password: settings.routerAdminPassword });

/** What `request_connect_wifi` carries. */
export const wifiCredentials = ({ SSID, frequency = 0 }: ScannedNetwork, password: string) => ({
  wifi_band: frequency < 3_000 ? 1 : 0,
  wifi_ssid: SSID,
  wifi_password: password,
  ...admin(),
});

/** Puts the connected robot onto a network. It takes any password, so only its being there tells that it was right. */
export async function handOver(step: Step, { network, password, isRemembered }: Credentials): Promise<Outcome> {
  robotApi.fire("request_connect_wifi", wifiCredentials(network, password));
  const reply = await step(nextReply("response_connect_wifi", CONNECT_TIMEOUT));
  if (reply?.result !== "success") return "refused";

  for (let polls = 0; polls < MOST_POLLS; polls++) {
    // A slow robot may answer the question before this one only now.
    const answer = nextReply("response_wifi_connection_status", POLL_INTERVAL + STATUS_TIMEOUT);
    await step(pause(POLL_INTERVAL));
    robotApi.fire("request_wifi_connection_status", admin());
    const status = await step(answer);
    if (status?.result !== "success" || !isSameSsid(status.ssid, network.SSID)) continue;

    const { setConnectedWifi, removeSavedWifi } = useNetworkStore.getState();
    if (isRemembered) setConnectedWifi({ ssid: network.SSID, password, connectedAt: Date.now() });
    else removeSavedWifi(network.SSID);
    return "succeeded";
  }
  return "wrongPassword";
}

/** Nothing when it does not come in time. The title alone counts: the robot may answer under another `guid`. */
function nextReply(title: string, timeoutMs: number) {
  return new Promise<Record<string, unknown> | undefined>((resolve) => {
    const finish = (data?: Record<string, unknown>) => {
      clearTimeout(timer);
      unsubscribe();
      resolve(data);
    };
    const timer = setTimeout(finish, timeoutMs);
    const unsubscribe = link.subscribeMessage((message) => {
      if (message.title === title) finish(message.data);
    });
  });
}
