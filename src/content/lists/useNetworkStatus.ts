import { useEffect, useState } from "react";

import { type Network, onNetworkChange, readNetwork } from "@/platform/network";

/** While the state is unknown, the internet counts as available. */
const isOnlineBy = ({ isConnected, isInternetReachable }: Network) =>
  isInternetReachable !== false && (isConnected ?? true);

export const readIsOnline = () => readNetwork().then(isOnlineBy, () => true);

/** The state of the network. `returns` counts how many times the internet has come back. */
export function useNetworkStatus() {
  const [{ network, returns }, setStatus] = useState({ network: {} as Network, returns: 0 });
  useEffect(() => {
    const take = (next: Network) =>
      setStatus((previous) => {
        const isBack = isOnlineBy(next) && !isOnlineBy(previous.network);
        return { network: next, returns: previous.returns + (isBack ? 1 : 0) };
      });
    readNetwork().then(take, () => {});
    return onNetworkChange(take);
  }, []);
  return { ...network, isOnline: isOnlineBy(network), returns };
}
