import type { LocationPermissionResponse } from "expo-location";

import type { WifiNetwork } from "./phoneWifi";

/** Since Android 12 the user may allow only an approximate location, which shows no networks. */
export const isPrecise = ({ granted, android }: Pick<LocationPermissionResponse, "granted" | "android">) =>
  granted && android?.accuracy === "fine";

/** Android allows few scans in a row; instead of a list, the next one gives a sentence that says so. */
export async function takeScan(scan: Promise<WifiNetwork[] | string>, lastList: () => Promise<WifiNetwork[]>) {
  const found = await scan;
  return typeof found === "string" ? lastList() : found;
}
