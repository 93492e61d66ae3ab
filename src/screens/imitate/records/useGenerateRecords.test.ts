import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { toastNow } from "@/content/run/simulated";
import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { ownAddress, type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { useGenerateRecords } from "./useGenerateRecords";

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
  const { result } = renderHook(useGenerateRecords);
  await vi.waitFor(() => expect(result.current.isLoading).toBe(false));
  return result;
}
const nextPoll = () => act(() => vi.advanceTimersByTimeAsync(5_000));

/** Adds a video that was uploaded just now. */
function addTask(name: string) {
  const [known] = cloud.mimora.tasks;
  cloud.mimora.tasks.add({ ...known!, id: name, name, startedAt: Date.now(), ended: undefined });
}

test("a video is polled until its motion is done, which is then selected", async () => {
  Object.assign(cloud.mimora.pace, { waitMs: 0, generateMs: 600_000 });
  addTask("New");
  const result = await open();
  expect(result.current.selected).toMatchObject({ title: "New", status: "generating" });
  act(() => result.current.select(result.current.records[1]!.task_id));

  cloud.answer(detail, { status: 500 });
  await nextPoll();
  cloud.recover(detail);
  const { generationProgress } = result.current.records[0]!;
  await vi.waitFor(async () => {
    await nextPoll();
    expect(result.current.records[0]!.generationProgress).toBeGreaterThan(generationProgress!);
  });
  expect(result.current.selected?.title).not.toBe("New");

  cloud.mimora.pace.generateMs = 0;
  await vi.waitFor(async () => {
    await nextPoll();
    expect(result.current.selected).toMatchObject({ title: "New", status: "done" });
  });
  expect(toastNow()).toBeUndefined();
});

test("a cancelled video counts as failed, and a deleted one disappears", async () => {
  cloud.mimora.pace.waitMs = 600_000;
  addTask("Unwanted");
  const result = await open();
  act(() => result.current.cancel(result.current.selected!));
  await vi.waitFor(() => expect(toastNow()).toBe("Generation canceled"));
  expect(result.current.selected).toMatchObject({ title: "Unwanted", status: "failed" });

  const [, next] = result.current.records;
  act(() => result.current.remove(result.current.selected!));
  await vi.waitFor(() => expect(toastNow()).toBe("Deleted successfully"));
  expect([result.current.records[0], result.current.selected]).toEqual([next, next]);
});

test("videos for another type of robot disappear at once, also if the new list cannot be loaded", async () => {
  const result = await open();
  expect(result.current.records).not.toEqual([]);
  cloud.answer(listing, { status: 500 });
  act(() => useRobotStore.setState(({ robot }) => ({ robot: { ...robot, accid: "HU_W84_01_014" } })));
  expect(result.current).toMatchObject({ records: [], isLoading: true });
  await vi.waitFor(() => expect(result.current).toMatchObject({ records: [], hasFailed: true }));
  expect(toastNow()).toBe("Failed to load list");
  cloud.recover(listing);
  act(result.current.retry);
  await vi.waitFor(() => expect(result.current).toMatchObject({ hasFailed: false, isLoading: false }));
});
