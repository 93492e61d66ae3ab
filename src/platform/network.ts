import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from "expo-network";

/** Whether the device is on a network, and whether the internet can be reached there; each may not be known yet. */
export type Network = Pick<NetworkState, "isConnected" | "isInternetReachable">;

export const readNetwork = (): Promise<Network> => getNetworkStateAsync();

/** Tells of each change of the device's network. Gives back how to end that. */
export function onNetworkChange(listener: (network: Network) => void) {
  const subscription = addNetworkStateListener(listener);
  return () => subscription.remove();
}
