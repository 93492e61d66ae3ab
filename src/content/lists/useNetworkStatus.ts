import { useEffect, useState } from "react";

import { type Network, onNetworkChange, readNetwork } from "@/platform/network";

const isOnlineBy = ({ isConnected, isInternetReachable }: Network) =>
  isInternetReachable !== false && (isConnected ?? true);

/** Whether the internet can be reached; as long as that is not known, it counts as there. */
export function useNetworkStatus() {
  const [network, setNetwork] = useState<Network>({});
  useEffect(() => {
    readNetwork().then(setNetwork, () => {});
    return onNetworkChange(setNetwork);
  }, []);
  return { ...network, isOnline: isOnlineBy(network) };
}
