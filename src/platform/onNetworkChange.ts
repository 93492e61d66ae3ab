import { addNetworkStateListener } from "expo-network";

/** Tells after each change of the device's network whether there is one. Gives back how to end that. */
export function onNetworkChange(listener: (isConnected: boolean) => void) {
  const subscription = addNetworkStateListener(({ isConnected }) => listener(!!isConnected));
  return () => subscription.remove();
}
