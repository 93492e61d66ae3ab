import { trimmedText } from "@/core/fromOutside";
import type { CallOptions } from "@/core/http/request";

import { fetchHubUserMimicDanceList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";

/** The user's dance or imitation with this name. */
export async function findOwnWork(name: string, robotType: string, options?: CallOptions) {
  const rows = await fetchHubUserMimicDanceList({ robotType, userId: ownerNow().userId, danceName: name }, options);
  return rows.find(({ item }) => trimmedText(item?.dance_name) === name);
}
