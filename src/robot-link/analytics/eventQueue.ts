import { createSerialQueue } from "@/platform/createSerialQueue";
import { deviceStorage } from "@/platform/deviceStorage";

import type { ControlRunEvent } from "./controlRunEvent";

const KEY = "analytics-event-queue";
const MOST_EVENTS = 500;

/** The waiting events, oldest first. Undefined until the app has read them from storage. */
let events: ControlRunEvent[] | undefined;
const inTurn = createSerialQueue();

/** The usage events that wait for upload. All operations run one after another. */
export const usageEventQueue = {
  enqueue: (event: ControlRunEvent) => inTurn(async () => write([...(await read()), event].slice(-MOST_EVENTS))),
  /** Returns the first `count` events without removing them. */
  peekBatch: (count: number) => inTurn(async () => (await read()).slice(0, count)),
  remove: async (ids: string[]) => {
    if (ids.length === 0) return;
    await inTurn(async () => write((await read()).filter(({ event_id }) => !ids.includes(event_id))));
  },
  queueSize: () => inTurn(async () => (await read()).length),
};

async function read() {
  if (events) return events;
  try {
    const stored = JSON.parse((await deviceStorage.getItem(KEY)) ?? "[]");
    events = Array.isArray(stored) ? stored : [];
  } catch (error) {
    console.warn("[analytics] read queue failed", error);
    events = [];
  }
  return events;
}

async function write(changed: ControlRunEvent[]) {
  events = changed;
  try {
    await deviceStorage.setItem(KEY, JSON.stringify(changed));
  } catch (error) {
    console.warn("[analytics] persist queue failed", error);
  }
}
