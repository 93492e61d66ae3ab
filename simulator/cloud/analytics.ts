import type { Handler } from "../service";

type Event = Record<string, unknown> & { event_id: string };

/** Every event needs these fields, and none may be empty. */
const needed = ["event_id", "event_name", "occurred_at", "session_id", "app_version", "robot_id", "trace_id"];

/** Accepts usage events of signed-in users: only complete ones, and each of them once. */
export function createAnalytics(accounts: { signedIn(token?: string): unknown }) {
  const ingestion = () => {
    const events = new Map<string, Event>();
    const take: Handler = ({ token, body }) => {
      if (!accounts.signedIn(token)) return { status: 401, body: { message: "Please log in" } };
      if (!Array.isArray(body?.events)) return { status: 400, body: { message: "events is no list" } };
      const accepted: string[] = [];
      const duplicates: string[] = [];
      const rejected: object[] = [];
      for (const event of body.events) {
        const missing = needed.filter((name) => typeof event?.[name] !== "string" || !event[name]);
        if (missing.length > 0) rejected.push({ event_id: event?.event_id, reason: `No ${missing.join()}` });
        else if (events.has(event.event_id)) duplicates.push(event.event_id);
        else {
          events.set(event.event_id, event);
          accepted.push(event.event_id);
        }
      }
      return { body: { data: { accepted, duplicates, rejected } } };
    };
    return { events, take };
  };
  const production = ingestion();
  const beta = ingestion();
  return {
    /** The accepted events, by id. */
    events: production.events,
    betaEvents: beta.events,
    service: {
      "POST /analytics/analytics/api/v1/app/events": production.take,
      "POST /analytics-beta/api/v1/app/events": beta.take,
    },
  };
}
