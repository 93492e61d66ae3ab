import AsyncStorage from "@react-native-async-storage/async-storage";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useProductionStore } from "@/core/buildSwitches";
import { useUserStore } from "@/core/useUserStore";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { useRobotStore } from "../useRobotStore";
import { initAnalytics, newTraceId, trackControlRunEvent } from "./analytics";
import { usageEventQueue } from "./eventQueue";
import { flush, resetBackoff } from "./upload";

const endpoint = "POST /analytics/analytics/api/v1/app/events";
const run = { eventName: "dance_start", contentRef: "dance-1", traceId: "t" };

const until = (isSo: () => unknown) => vi.waitFor(() => expect(isSo()).toBeTruthy());
const pause = () => new Promise((resolve) => setImmediate(resolve));

/** The delays, in seconds, after which the app would retry. The tests retry by themselves instead. */
const retries: number[] = [];
const { setTimeout } = globalThis;
vi.spyOn(globalThis, "setTimeout").mockImplementation(((work: () => void, milliseconds: number, ...rest: []) => {
  if (work !== flush) return setTimeout(work, milliseconds, ...rest);
  retries.push(milliseconds / 1_000);
}) as typeof setTimeout);

/** Brings the app to the foreground, or sends it to the background. */
function show(state: DocumentVisibilityState) {
  vi.spyOn(document, "visibilityState", "get").mockReturnValue(state);
  document.dispatchEvent(new Event("visibilitychange"));
}

let cloud: Cloud;
beforeAll(async () => {
  cloud = await startTestCloud();
  return cloud.stop;
});

const signIn = () => useUserStore.getState().setUser({ token: "simulated-login", phonenumber: "13800000000" });
const sent = () => [...cloud.analytics.events.values()];

beforeEach(async () => {
  retries.length = 0;
  cloud.recover(endpoint);
  cloud.analytics.events.clear();
  cloud.received.length = 0;
  useRobotStore.getState().report({ accid: "HU_W84_01_007" });
  useUserStore.getState().clearUser();
  resetBackoff();
  await usageEventQueue.remove((await usageEventQueue.peekBatch(500)).map(({ event_id }) => event_id));
});

test("a run is recorded with what the app knows about it", async () => {
  signIn();
  const traceId = newTraceId();
  trackControlRunEvent({ ...run, traceId, contentRef: ` ${"x".repeat(200)}`, result: "failed", failureCode: "" });
  await until(() => sent().length);
  expect(sent()).toEqual([
    {
      schema_version: 1,
      event_id: expect.stringMatching(/^[0-9a-f]{8}-[0-9a-f]{4}-7/),
      event_name: "dance_start",
      occurred_at: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/),
      session_id: expect.stringMatching(/^[0-9a-f]{8}-[0-9a-f]{4}-4/),
      app_version: "1.2.6",
      robot_id: "HU_W84_01_007",
      robot_model: "HU_W84_01",
      trace_id: traceId,
      result: "failed",
      properties: { content_ref: "x".repeat(128) },
    },
  ]);
  useProductionStore.getState().switchToBeta();
  trackControlRunEvent(run);
  await until(() => cloud.analytics.betaEvents.size);
  useProductionStore.getState().switchToProduction();
  await vi.waitFor(async () => expect(await usageEventQueue.queueSize()).toBe(0));
});

test.each([
  ["no robot", "", run.contentRef],
  ["an odd robot", "hu_W84_01_007", run.contentRef],
  ["no work", "HU_W84_01_007", "  "],
])("%s is not recorded", async (_, accid, contentRef) => {
  useRobotStore.getState().report({ accid: accid });
  trackControlRunEvent({ ...run, contentRef });
  expect(await usageEventQueue.queueSize()).toBe(0);
});

test("the newest 500 events are kept, even after a restart, until the user signs in", async () => {
  for (let i = 0; i <= 500; i++) trackControlRunEvent({ ...run, contentRef: `${i}` });
  expect(await usageEventQueue.queueSize()).toBe(500);
  expect(cloud.received).toEqual([]);
  const stored = JSON.parse((await AsyncStorage.getItem("analytics-event-queue"))!);
  expect(stored.map((event: typeof stored) => event.properties.content_ref).slice(0, 2)).toEqual(["1", "2"]);

  vi.resetModules();
  const restarted = (await import("./eventQueue")).usageEventQueue;
  expect(await restarted.peekBatch(500)).toEqual(stored);

  await pause();
  signIn();
  // Events that are being sent are not sent twice.
  await Promise.all([flush(), flush()]);
  expect(sent()).toEqual(stored);
  expect(cloud.received.map(({ body }) => body.events.length)).toEqual([100, 100, 100, 100, 100]);
});

test.each([["{"], ["{}"], ["null"]])("a stored queue that reads %s counts as empty", async (stored) => {
  await AsyncStorage.setItem("analytics-event-queue", stored);
  vi.resetModules();
  const restarted = (await import("./eventQueue")).usageEventQueue;
  expect(await restarted.queueSize()).toBe(0);
});

/** Records events while signed out, then signs in. Returns their ids. */
const record = async (...contentRefs: string[]) => {
  for (const contentRef of contentRefs) trackControlRunEvent({ ...run, contentRef });
  const events = await usageEventQueue.peekBatch(500);
  await pause();
  signIn();
  return events.map(({ event_id }) => event_id);
};

test.each([
  ["names no event", { status: 200, body: {} }, 1, 0],
  ["rejects the batch", { status: 400, body: {} }, 1, 0],
  ["requires a login", { status: 401 }, 1, 2],
  ["reports too many requests", { status: 429 }, 1, 2],
  ["reports a failure", { status: 503 }, 1, 2],
])("a reply that %s", async (_, answer, posts, left) => {
  cloud.answer(endpoint, answer);
  await record("a", "b");
  await flush();
  expect([cloud.received.length, await usageEventQueue.queueSize()]).toEqual([posts, left]);
  expect(retries).toEqual(left ? [5] : []);
});

test("events that a reply leaves out are sent again", async () => {
  const [a, b, c, d] = await record("a", "b", "c", "d");
  const lists = [{ accepted: [a], duplicates: ["other"] }, { duplicates: [b], rejected: [{ event_id: d }, {}] }, {}];
  cloud.answer(endpoint, () => ({ body: { data: lists.shift() } }));
  await flush();
  const posted = cloud.received.map(({ body }) => body.events.map((event: { event_id: string }) => event.event_id));
  expect(posted).toEqual([[a, b, c, d], [b, c, d], [c]]);
});

test("the app retries ever more rarely while the service is down, and starts over when the user comes back", async () => {
  cloud.answer(endpoint, { status: 503 });
  await record("a");
  for (let i = 0; i < 8; i++) await flush();
  expect(retries).toEqual([5, 10, 20, 40, 80, 160]);

  const end = initAnalytics();
  await until(() => cloud.received.length === 9);
  await pause();
  show("visible");
  await until(() => retries.length === 7);
  expect(retries.at(-1)).toBe(5);
  cloud.recover(endpoint);
  window.dispatchEvent(new Event("online"));
  await until(() => sent().length === 1);
  end();
});

test.each([
  [29, 1],
  [31, 2],
])("after %s minutes away there have been %s sessions", async (minutes, sessions) => {
  const end = initAnalytics();
  trackControlRunEvent(run);
  show("hidden");
  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() + minutes * 60_000);
  show("visible");
  clock.mockRestore();
  trackControlRunEvent(run);
  const events = await usageEventQueue.peekBatch(2);
  expect(new Set(events.map(({ session_id }) => session_id)).size).toBe(sessions);
  end();
});
