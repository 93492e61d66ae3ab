import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { settings } from "@/platform/settings";

import { isSuccess } from "../isSuccess";
import { robotApi } from "../link";
import { useRobotStore } from "../useRobotStore";
import { isSameSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";

/** A copy of what the user has entered. It stays the same if the user types on. */
export type WifiChoice = { network: ScannedNetwork; password: string; isRemembered: boolean };
type Outcome = "succeeded" | "failed" | "wrongPassword";

const ANSWER_MS = 10_000;
const POLL_MS = 2_000;
const MOST_POLLS = 8;

const admin = () => ({ router_admin_password: settings.routerAdminPassword });

/** The data of `request_connect_wifi`. */
export const wifiCredentials = ({ SSID, frequency = 0 }: ScannedNetwork, password: string) => ({
  wifi_band: frequency < 3_000 ? 1 : 0,
  wifi_ssid: SSID,
  wifi_password: password,
  ...admin(),
});

/**
 * Connects the robot to a network. The robot accepts any password, so the password was right only if the robot then
 * reports that network.
 */
export async function connectRobotToWifi(
  step: Step,
  { network, password, isRemembered }: WifiChoice,
): Promise<Outcome> {
  const robot = robotApi.boundTo(step);
  const taken = await step(dataIfAnswered(robot.requestConnectWifi(wifiCredentials(network, password))));
  // If the answer is lost, the robot may still have accepted the request.
  if (taken && !isSuccess(taken)) return "failed";

  // A robot that changes its network may be disconnected for a moment.
  const isLinked = () => until(useRobotStore, ({ robot: { isConnected } }) => isConnected, ANSWER_MS);
  const ask = () => isLinked().then(() => dataIfAnswered(robot.requestWifiConnectionStatus(undefined, ANSWER_MS)));
  const hasJoined = await step(waitUntilJoined(step, network.SSID, ask));
  if (!hasJoined) return hasJoined === undefined ? "failed" : "wrongPassword";

  const { setConnectedWifi, removeSavedWifi } = useNetworkStore.getState();
  if (isRemembered) setConnectedWifi({ ssid: network.SSID, password, connectedAt: Date.now() });
  else removeSavedWifi(network.SSID);
  return "succeeded";
}

type NetworkStatus = { result?: string; ssid?: unknown };

/** Resolves to whether the robot has joined the network, or to undefined if the robot never answers. */
export async function waitUntilJoined(step: Step, ssid: string, ask: () => Promise<NetworkStatus | undefined>) {
  let hasAnswered = false;
  for (let polls = 0; polls < MOST_POLLS; polls++) {
    await step(pause(POLL_MS));
    const status = await step(ask());
    hasAnswered ||= !!status;
    if (isSuccess(status) && isSameSsid(status?.ssid, ssid)) return true;
  }
  return hasAnswered ? false : undefined;
}

/** The data of a reply, or undefined if the robot does not answer. */
export const dataIfAnswered = <Data>(reply: Promise<{ data: Data }>) =>
  reply.then(
    ({ data }) => data,
    () => undefined,
  );
