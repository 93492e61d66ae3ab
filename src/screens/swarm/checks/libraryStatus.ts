import { isRefusal } from "@/robot-link";
import { isRecord, trimmedText } from "@/core/fromOutside";

import type { WsClient } from "../fleet/createWsClient";
import { isLimpNow } from "../fleet/danceMode";
import { getClient } from "../fleet/useLanDeviceStore";

/** Of a robot's action library; "unknown" also for a robot that is gone. */
type Status = "unknown" | "running" | "inLibrary" | "notInLibrary";

export async function libraryStatusOf(client: WsClient | undefined, timeoutMs = 5_000): Promise<Status> {
  if (!client?.isConnected()) return "unknown";
  try {
    const { data } = await client.api.requestGetActionLibraryStatus(timeoutMs, true);
    if (!isRecord(data) || isRefusal(data)) return "unknown";
    if (trimmedText(data.action_library_state).toLowerCase() === "running") return "running";
    const isInLibrary = trimmedText(data.action_library_mode) === "action_library" && !isLimpNow(client);
    return isInLibrary ? "inLibrary" : "notInLibrary";
  } catch (error) {
    console.warn("[swarm] no action library status from", client.accid, error);
    return "unknown";
  }
}

/** Asks all at once; of several in the way, the first of the list is named. */
export async function probeAllActionLibraryStatus(ips: string[], timeoutMs?: number) {
  const statuses = await Promise.all(ips.map((ip) => libraryStatusOf(getClient(ip), timeoutMs)));
  const all = (status: Status) => ips.filter((_, i) => statuses[i] === status);
  return { unknown: all("unknown")[0], running: all("running")[0], nonActionLibraryIps: all("notInLibrary") };
}
