import type { WifiNetwork } from "@/platform/phoneWifi";

import { filterWifiList } from "./filterWifiList";

const HIDDEN_NAMES = ["", "(hidden ssid)", "<unknown ssid>", "<hidden>", "0x00"];
/** In dBm, for a network whose signal level is unknown. */
const NO_LEVEL = -200;

/** A network as the tablet's scan returns it. Everything but its name may be missing. */
export type ScannedNetwork = Partial<WifiNetwork> & { SSID: string };

const levelOf = ({ level }: ScannedNetwork) => level ?? NO_LEVEL;

/** The networks that a robot can join: each name once, the strongest first. */
export function homeNetworks(scanned: ScannedNetwork[]) {
  const strongest = new Map<string, ScannedNetwork>();
  for (const network of filterWifiList(scanned, "non-robot")) {
    const name = network.SSID.trim();
    if (HIDDEN_NAMES.includes(name.toLowerCase())) continue;
    const known = strongest.get(name);
    if (!known || levelOf(network) > levelOf(known)) strongest.set(name, network);
  }
  return [...strongest.values()].sort((a, b) => levelOf(b) - levelOf(a));
}

/** Converts a signal strength in dBm to a level from 0 to 3. */
export const rssiToLevel = (rssi = NO_LEVEL) => [-80, -70, -60].filter((least) => rssi >= least).length;

export function getWifiBandLabel(frequency?: number) {
  if (!Number.isFinite(frequency) || frequency! <= 0) return "—";
  return frequency! < 3_000 ? "2.4G" : frequency! < 5_925 ? "5G" : "6G";
}

/** Tablets and robots may report a name in quotes. */
export const normalizeSsid = (ssid: string) => ssid.trim().replace(/^"/, "").replace(/"$/, "");

export const isSameSsid = (reported: unknown, chosen: string) =>
  typeof reported === "string" && normalizeSsid(reported) !== "" && normalizeSsid(reported) === normalizeSsid(chosen);
