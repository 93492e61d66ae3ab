import { isRefusal } from "@/robot-link";
import { isRecord, trimmedText } from "@/core/fromOutside";

import type { WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { getClient } from "../fleet/useLanDeviceStore";

/** The state of a robot's action library. "unknown" also means that the robot is out of reach. */
type Status = "unknown" | "running" | "inLibrary" | "notInLibrary";

export async function libraryStatusOf(client: WsClient | undefined, timeoutMs = 5_000): Promise<Status> {
  if (!client?.isConnected()) return "unknown";
  try {
    const { data } = await client.api.requestGetActionLibraryStatus({ timeoutMs, hasAnyGuid: true });
    if (!isRecord(data) || isRefusal(data)) return "unknown";
    if (trimmedText(data.action_library_state).toLowerCase() === "running") return "running";
    const isInLibrary = trimmedText(data.action_library_mode) === "action_library" && !isLimpNow(client);
    return isInLibrary ? "inLibrary" : "notInLibrary";
  } catch (error) {
    console.warn("[swarm] no action library status from", client.accid, error);
    return "unknown";
  }
}

/** Asks all robots at once. */
export const libraryStatusesOf = (ips: string[], timeoutMs?: number) =>
  Promise.all(ips.map((ip) => libraryStatusOf(getClient(ip), timeoutMs)));
