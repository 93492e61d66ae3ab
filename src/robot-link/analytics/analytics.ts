import { AppState } from "react-native";
import { v4 } from "uuid";

import { onNetworkChange } from "@/platform/network";

import { buildEvent, type ControlRun } from "./controlRunEvent";
import { eventQueue } from "./eventQueue";
import { flush, resetBackoff } from "./upload";

/** A user who returns after a longer time than this starts a new session. */
const SESSION_GAP_MS = 30 * 60_000;

let sessionId: string | undefined;
let leftAt: number | undefined;

/** Uploads the events that are left from an earlier start, and again whenever the app or the network comes back. */
export function initAnalytics() {
  void flush();
  const appState = AppState.addEventListener("change", (state) => {
    if (state !== "active") {
      leftAt = Date.now();
      return;
    }
    if (leftAt !== undefined && Math.abs(Date.now() - leftAt) > SESSION_GAP_MS) sessionId = undefined;
    leftAt = undefined;
    tryAfresh();
  });
  const endNetwork = onNetworkChange(({ isConnected }) => {
    if (isConnected) tryAfresh();
  });
  return () => {
    appState.remove();
    endNetwork();
  };
}

function tryAfresh() {
  resetBackoff();
  void flush();
}

/** Both events of a run share one id. */
export const newTraceId = () => v4();

/** Records that a work starts or ends on the robot. Nothing waits for this, and a failure is only logged. */
export function trackControlRunEvent(run: ControlRun) {
  sessionId ??= v4();
  const event = buildEvent(run, sessionId);
  if (!event) return;
  eventQueue
    .enqueue(event)
    .then(flush)
    .catch((error) => console.warn("[analytics] track failed", error));
}
