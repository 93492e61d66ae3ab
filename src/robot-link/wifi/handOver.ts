import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { settings } from "@/platform/settings";

import { isSuccess } from "../isSuccess";
import { robotApi } from "../link";
import { useRobotStore } from "../useRobotStore";
import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";

/** What is sent, compared and remembered, whatever the user types meanwhile. */
export type Credentials = { network: ScannedNetwork; password: string; isRemembered: boolean };
type Outcome = "succeeded" | "failed" | "wrongPassword";

const ANSWER_TIME = 10_000;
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
  const robot = robotApi.until(step);
  const taken = await step(dataOf(robot.requestConnectWifi(wifiCredentials(network, password))));
  // A lost answer says nothing about what the robot did.
  if (taken && !isSuccess(taken)) return "failed";

  // A robot that changes its network may be out of reach for a moment.
  const isLinked = () => until(useRobotStore, ({ robot: { isConnected } }) => isConnected, ANSWER_TIME);
  const ask = () => isLinked().then(() => dataOf(robot.requestWifiConnectionStatus(undefined, ANSWER_TIME)));
  const isThere = await step(awaitNetwork(step, network.SSID, ask));
  if (!isThere) return isThere === undefined ? "failed" : "wrongPassword";

  const { setConnectedWifi, removeSavedWifi } = useNetworkStore.getState();
  if (isRemembered) setConnectedWifi({ ssid: network.SSID, password, connectedAt: Date.now() });
  else removeSavedWifi(network.SSID);
  return "succeeded";
}

type NetworkStatus = { result?: string; ssid?: unknown };

/** Whether a robot reaches the network that it was handed; nothing when it never answers. */
export async function awaitNetwork(step: Step, ssid: string, ask: () => Promise<NetworkStatus | undefined>) {
  let hasAnswered = false;
  for (let polls = 0; polls < MOST_POLLS; polls++) {
    await step(pause(POLL_INTERVAL));
    const status = await step(ask());
    hasAnswered ||= !!status;
    if (isSuccess(status) && isSameSsid(status?.ssid, ssid)) return true;
  }
  return hasAnswered ? false : undefined;
}

/** Nothing when no answer comes. */
export const dataOf = <Data>(reply: Promise<{ data: Data }>) =>
  reply.then(
    ({ data }) => data,
    () => undefined,
  );
