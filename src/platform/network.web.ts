import type { Network } from "./network";
import { readSimulatedTablet } from "./simulatedPhone";

const POLL_MS = 1_000;

/** The simulated phone decides whether there is internet. Without a simulator, the browser does. */
export async function readNetwork(): Promise<Network> {
  const { onLine } = navigator;
  const { ssid, isOnline } = await readSimulatedTablet().catch(() => ({ ssid: "", isOnline: onLine }));
  return { isConnected: isOnline || ssid !== "", isInternetReachable: isOnline };
}

export function onNetworkChange(listener: (network: Network) => void) {
  let previous: string | undefined;
  let isOver = false;
  async function ask(isChange = false) {
    const network = await readNetwork();
    const now = JSON.stringify(network);
    const isNews = isChange || (previous !== undefined && now !== previous);
    previous = now;
    if (isNews && !isOver) listener(network);
  }
  void ask();
  const asking = setInterval(() => void ask(), POLL_MS);
  const handleReturn = () => void ask(true);
  window.addEventListener("online", handleReturn);
  return () => {
    isOver = true;
    clearInterval(asking);
    window.removeEventListener("online", handleReturn);
  };
}
