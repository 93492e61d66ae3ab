import { createStoredStore } from "@/platform/createStoredStore";

import { normalizeSsid } from "./networks";

/** `ssid` is the name from the scan. `connectedAt` is in milliseconds since 1970. */
type SavedNetwork = { ssid: string; password: string; connectedAt: number };
type SavedNetworks = Record<string, SavedNetwork>;

type NetworkState = {
  /** The latest network to which the user has connected a robot, if the user has chosen to save the password. */
  connectedWifi: SavedNetwork | null;
  /** The keys are the names as `normalizeSsid` returns them. */
  savedWifiPasswords: SavedNetworks;
  setConnectedWifi(network: SavedNetwork | null): void;
  getSavedWifi(ssid: string): SavedNetwork | null;
  removeSavedWifi(ssid: string): void;
  clearConnectedWifi(): void;
};

/** The networks whose passwords the user has chosen to save. */
export const useNetworkStore = createStoredStore<NetworkState>(
  "network-storage",
  { saved: [], secret: ["connectedWifi", "savedWifiPasswords"], load },
  (set, get) => ({
    connectedWifi: null,
    savedWifiPasswords: recordOf([]),
    setConnectedWifi: (network) => {
      if (!network) return set({ connectedWifi: null });
      const known = Object.entries(get().savedWifiPasswords);
      set({ connectedWifi: network, savedWifiPasswords: recordOf([...known, [normalizeSsid(network.ssid), network]]) });
    },
    getSavedWifi: (ssid) => get().savedWifiPasswords[normalizeSsid(ssid)] ?? null,
    removeSavedWifi: (ssid) => {
      const { savedWifiPasswords, connectedWifi } = get();
      const name = normalizeSsid(ssid);
      const isConnected = connectedWifi !== null && normalizeSsid(connectedWifi.ssid) === name;
      set({
        savedWifiPasswords: recordOf(Object.entries(savedWifiPasswords).filter(([saved]) => saved !== name)),
        connectedWifi: isConnected ? null : connectedWifi,
      });
    },
    clearConnectedWifi: () => set({ connectedWifi: null }),
  }),
);

/**
 * The record has no prototype, since a network may be called "constructor". Of two networks with one name, the later
 * one counts.
 */
function recordOf(networks: [string, SavedNetwork][]) {
  const record: SavedNetworks = Object.create(null);
  for (const [name, network] of networks) record[name] = network;
  return record;
}

/** Reads what is stored. An earlier version of the app stored only `connectedWifi`. */
function load({ connectedWifi, savedWifiPasswords }: Record<string, unknown>) {
  const connected = isSavedNetwork(connectedWifi) ? connectedWifi : null;
  const networks = Object.entries(savedWifiPasswords ?? {}).filter((entry): entry is [string, SavedNetwork] =>
    isSavedNetwork(entry[1]),
  );
  if (connected) networks.push([normalizeSsid(connected.ssid), connected]);
  return { connectedWifi: connected, savedWifiPasswords: recordOf(networks) };
}

function isSavedNetwork(value: unknown): value is SavedNetwork {
  const { ssid, password } = (value ?? {}) as Partial<SavedNetwork>;
  return typeof ssid === "string" && typeof password === "string";
}
