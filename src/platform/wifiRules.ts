import type { LocationPermissionResponse } from "expo-location";

import type { WifiNetwork } from "./phoneWifi";

/** Since Android 12, users can allow only an approximate location. With that, Android shows no networks. */
export const isPreciseLocationAllowed = ({
  granted,
  android,
}: Pick<LocationPermissionResponse, "granted" | "android">) => granted && android?.accuracy === "fine";

/** Android allows only a few scans in a row. After that, it returns a sentence instead of a list. */
export async function scanOrLatestList(
  scan: Promise<WifiNetwork[] | string>,
  latestList: () => Promise<WifiNetwork[]>,
) {
  const found = await scan;
  return typeof found === "string" ? latestList() : found;
}
