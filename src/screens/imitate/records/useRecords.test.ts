import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { ownAddress, type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { useRecords } from "./useRecords";

let cloud: Cloud;
const [listing, detail] = ["GET /mimora/v1/tasks", "GET /mimora/v1/tasks/:id"];
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud(ownAddress);
  useUserStore.getState().setUser(testUser);
  return cloud.stop;
});
beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"], shouldAdvanceTime: true });
  toastApi.close();
});
afterEach(() => void vi.useRealTimers());

async function open() {
  const { result } = renderHook(useRecords);
  await vi.waitFor(() => expect(result.current.isLoading).toBe(false));
  return result;
}
const toastNow = () => useToastStore.getState().toast?.title;
const nextPoll = () => act(() => vi.advanceTimersByTimeAsync(5_000));
const connect = (accid: string) => act(() => useRobotStore.setState(({ robot }) => ({ robot: { ...robot, accid } })));

function createGate() {
  let open = () => {};
  const wait = new Promise<void>((resolve) => (open = resolve));
  return { wait, open: () => open() };
}

/** Adds a task that the service has just finished. */
function addTask(name: string) {
  const [known] = cloud.mimora.tasks;
  cloud.mimora.tasks.add({ ...known!, id: name, name, startedAt: Date.now(), ended: undefined });
  Object.assign(cloud.mimora.pace, { waitMs: 0, generateMs: 0 });
}

test("a task is polled without messages until it has ended, even if the list is out of date", async () => {
  addTask("New");
  cloud.mimora.pace.listLagMs = 600_000;
  const result = await open();
  const status = () => result.current.records[0]!.status;
  expect(status()).toBe("queued");
  for (const call of [detail, listing]) {
    cloud.answer(call, { status: 500 });
    cloud.received.length = 0;
    await nextPoll();
    await vi.waitFor(() => expect(cloud.received.length).toBeGreaterThan(0));
    cloud.recover(call);
    expect(status()).toBe("queued");
  }
  await vi.waitFor(async () => {
    await nextPoll();
    expect(status()).toBe("done");
  });
  expect([toastNow(), result.current.records[0]!.title]).toEqual([undefined, "New"]);
});

test("a cancelled task stays cancelled and selected, even if the list still shows it in the queue", async () => {
  addTask("Unwanted");
  Object.assign(cloud.mimora.pace, { waitMs: 600_000, listLagMs: 0 });
  const result = await open();
  const [task] = result.current.records;
  cloud.mimora.pace.listLagMs = 600_000;
  cloud.received.length = 0;
  act(() => result.current.cancel(task!));
  await vi.waitFor(() => expect(cloud.received).toHaveLength(2));
  await act(() => vi.advanceTimersByTimeAsync(200));
  await vi.waitFor(() =>
    expect([toastNow(), result.current.selected]).toMatchObject([
      "Generation canceled",
      { title: "Unwanted", status: "failed" },
    ]),
  );
  cloud.mimora.pace.listLagMs = 0;
});

test("tasks for another robot type are never shown, even if they arrive late", async () => {
  const result = await open();
  const names = () => result.current.records.map(({ title }) => title);
  expect(names()).toContain("HelloAll");
  const answered = createGate();
  cloud.answer(listing, async (call) => {
    if (call.query.get("robot_type") === "HU_Q73_01") await answered.wait;
    return cloud.mimora.service[listing]!(call);
  });
  connect("HU_Q73_01_002");
  connect("HU_W84_01_014");
  expect(names()).toEqual([]);
  await vi.waitFor(() => expect(result.current.isLoading).toBe(false));
  answered.open();
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect([names(), result.current.hasFailed]).toEqual([[], false]);
  cloud.recover(listing);
  connect("HU_Q73_01_001");
});

test("a deleted task does not come back with a list that was requested before", async () => {
  const result = await open();
  const [first, second] = result.current.records;
  const answered = createGate();
  cloud.answer(listing, async (call) => {
    const reply = await cloud.mimora.service[listing]!(call);
    await answered.wait;
    return reply;
  });
  cloud.received.length = 0;
  act(() => void result.current.load());
  await vi.waitFor(() => expect(cloud.received).toHaveLength(1));
  act(() => result.current.remove(first!));
  expect(result.current.isBusy(first!)).toBe(true);
  await vi.waitFor(() => expect(toastNow()).toBe("Deleted successfully"));
  answered.open();
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect([result.current.records[0]?.task_id, result.current.selected?.task_id]).toEqual([
    second!.task_id,
    second!.task_id,
  ]);
  cloud.recover(listing);
});

test("a task that is already gone, for example deleted by another tablet, disappears from the list", async () => {
  const result = await open();
  const last = result.current.records.at(-1)!;
  for (const task of cloud.mimora.tasks) if (task.id === last.task_id) cloud.mimora.tasks.delete(task);
  act(() => result.current.remove(last));
  await vi.waitFor(() => expect(result.current.records).not.toContainEqual(last));
});

test("a list that cannot be loaded shows an error", async () => {
  cloud.answer(listing, { body: { tasks: "none" } });
  expect((await open()).current).toMatchObject({ hasFailed: true, records: [] });
  cloud.answer(listing, { status: 500 });
  expect((await open()).current.hasFailed).toBe(true);
  expect(toastNow()).toBe("Failed to load list");
  cloud.recover(listing);
});
