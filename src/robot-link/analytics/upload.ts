import { getIsProduction } from "@/core/buildSwitches";
import { fetchReply, isSuccessStatus } from "@/core/http/fetchReply";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

import type { ControlRunEvent } from "./controlRunEvent";
import { usageEventQueue } from "./eventQueue";

const BATCH_SIZE = 100;
const MOST_BATCHES = 10;
const FIRST_RETRY_MS = 5_000;
const MOST_RETRIES = 6;

let isFlushing = false;
let retries = 0;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

/** Uploads the waiting events. If the service cannot take them now, the app tries again later. Never rejects. */
export async function flush() {
  const { token } = useUserStore.getState();
  if (isFlushing || !token) return;
  isFlushing = true;
  clearTimeout(retryTimer);
  try {
    for (let i = 0; i < MOST_BATCHES; i++) {
      const batch = await usageEventQueue.peekBatch(BATCH_SIZE);
      const settled = batch.length > 0 ? await post(batch, token) : [];
      if (!settled) return retryLater();
      retries = 0;
      if (settled.length === 0) return;
      await usageEventQueue.remove(settled);
    }
  } catch (error) {
    console.warn("[analytics] flush failed", error);
  } finally {
    isFlushing = false;
  }
}

export function resetBackoff() {
  retries = 0;
  clearTimeout(retryTimer);
}

/**
 * Retries after 5, 10, 20, 40, 80 and 160 seconds. After that, the app uploads again when there is a new event, when
 * the user returns to the app, or when the network is back.
 */
function retryLater() {
  if (retries >= MOST_RETRIES) return;
  clearTimeout(retryTimer);
  retryTimer = setTimeout(flush, FIRST_RETRY_MS * 2 ** retries);
  retries++;
}

const address = () =>
  getIsProduction()
    ? `${settings.analyticsUrl}/analytics/api/v1/app/events`
    : `${settings.analyticsBetaUrl}/api/v1/app/events`;

/** Returns the ids of the events that need not be sent again, or nothing if the service could not take any event. */
async function post(events: ControlRunEvent[], token: string): Promise<string[] | undefined> {
  const reply = await fetchReply(address(), {
    method: "POST",
    headers: { "Content-Type": "application/json", Authorization: `Bearer ${token}` },
    body: JSON.stringify({ events }),
    timeout: 10_000,
  });
  if (!reply || reply.status === 401 || reply.status === 429 || reply.status >= 500) return undefined;
  const ids = events.map(({ event_id }) => event_id);
  if (!isSuccessStatus(reply.status)) {
    console.warn("[analytics] batch dropped, status", reply.status);
    return ids;
  }
  const settled = settledIn(reply.body);
  const known = ids.filter((id) => settled.includes(id));
  // If the service names no event, it has accepted all of them.
  return known.length > 0 ? known : ids;
}

function settledIn(body: unknown): unknown[] {
  const { data } = (body ?? {}) as { data?: Record<string, unknown> };
  const [accepted, duplicates, rejected] = [data?.accepted, data?.duplicates, data?.rejected].map((list) =>
    Array.isArray(list) ? list : [],
  ) as [unknown[], unknown[], { event_id?: unknown }[]];
  if (rejected.length > 0) console.warn("[analytics] events rejected by server", rejected);
  return [...accepted, ...duplicates, ...rejected.map((event) => event?.event_id)];
}
