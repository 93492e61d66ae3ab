import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from "expo-network";

/** Whether the device is in a network, and whether it can reach the internet. Undefined if not known yet. */
export type Network = Pick<NetworkState, "isConnected" | "isInternetReachable">;

export const readNetwork = (): Promise<Network> => getNetworkStateAsync();

/** Reports changes of the device's network until the returned function is called. */
export function onNetworkChange(listener: (network: Network) => void) {
  let previous = "";
  const subscription = addNetworkStateListener(({ isConnected, isInternetReachable }) => {
    // Android also calls this listener whenever the signal strength changes.
    const now = `${isConnected} ${isInternetReachable}`;
    if (now !== previous) listener({ isConnected, isInternetReachable });
    previous = now;
  });
  return () => subscription.remove();
}
