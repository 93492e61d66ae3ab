import { AppState } from "react-native";
import { v4 } from "uuid";

import { onNetworkChange } from "@/platform/network";

import { buildEvent, type ControlRun } from "./controlRunEvent";
import { usageEventQueue } from "./eventQueue";
import { flush, resetBackoff } from "./upload";

/** A user who returns after a longer time than this starts a new session. */
const SESSION_GAP_MS = 30 * 60_000;

let sessionId: string | undefined;
/** In milliseconds since 1970: `performance.now()` would not count the time for which the tablet sleeps. */
let leftAt: number | undefined;

/** Uploads the waiting events now, and again whenever the user returns to the app or the network is back. */
export function initAnalytics() {
  void flush();
  const appState = AppState.addEventListener("change", (state) => {
    if (state !== "active") {
      leftAt = Date.now();
      return;
    }
    if (leftAt !== undefined && Math.abs(Date.now() - leftAt) > SESSION_GAP_MS) sessionId = undefined;
    leftAt = undefined;
    uploadNow();
  });
  const endNetwork = onNetworkChange(({ isConnected }) => {
    if (isConnected) uploadNow();
  });
  return () => {
    appState.remove();
    endNetwork();
  };
}

function uploadNow() {
  resetBackoff();
  void flush();
}

/** The start and the end of a run are recorded with the same id. */
export const newTraceId = () => v4();

/** Records that a work starts or ends on the robot. A failure is only logged. */
export function trackControlRunEvent(run: ControlRun) {
  sessionId ??= v4();
  const event = buildEvent(run, sessionId);
  if (!event) return;
  usageEventQueue
    .enqueue(event)
    .then(flush)
    .catch((error) => console.warn("[analytics] track failed", error));
}
