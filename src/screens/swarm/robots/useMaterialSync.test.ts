import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { keepFilesInMemory } from "@/content/run/simulated";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { files } from "@/platform/files";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import type { SimulatedRobot } from "../../../../simulator/robot/robot";
import { connectFleet, type SimulatedFleet, startSimulatedFleet, watchWakeLock } from "../simulatedFleet";
import { getTaskById, type SwarmTask, useSwarmTaskStore } from "../tasks/useSwarmTaskStore";
import { useMaterialSync } from "./useMaterialSync";

const PUT = "PUT /:path*";

let fleet: SimulatedFleet;
let ips: string[];
beforeAll(async () => {
  fleet = await startSimulatedFleet(3);
  keepFilesInMemory();
  useUserStore.getState().setUser(testUser);
  ips = await connectFleet(3);
});
afterAll(() => fleet.stop());

const work = { workId: "choreography:a", workName: "A", workSource: "choreography" } as const;
let task: SwarmTask;
beforeEach(() => {
  for (const { files } of fleet.robots) {
    files.recover(PUT);
    files.files.clear();
  }
  useToastStore.setState({ toast: undefined });
  useSwarmTaskStore.setState({ tasks: [] });
  task = useSwarmTaskStore.getState().addTask({ name: "Party", ...work, workMapping: "Summer-Party" });
});
const toast = () => useToastStore.getState().toast?.title;
const songs = ["bright_morning_2s-14s.mp3", "night_drive.mp3"];
const holders = () =>
  fleet.robots.map(({ files }) => songs.every((song) => files.files.has(`/imptdata/speech_playback/${song}`)));
function sync(of = task) {
  const hook = renderHook(() => useMaterialSync(of, ips));
  act(() => hook.result.current.sync());
  return hook;
}

test("every robot gets the songs and the user's motions, each downloaded once; the task stores their names", async () => {
  const dispose = vi.spyOn(files, "remove");
  const screen = watchWakeLock();
  sync();
  await vi.waitFor(() => expect(screen.isKeptOn()).toBe(true));
  await vi.waitFor(() => expect(toast()).toBe("Assets synced"));
  await vi.waitFor(() => expect(screen.isKeptOn()).toBe(false));
  expect(getTaskById(task.id)).toMatchObject({
    workActionNames: ["disco_fever", "HelloAll", "bow"],
    workMusicNames: songs,
    syncedDevices: fleet.robots.map(({ state }) => state.accid),
  });
  expect(holders()).toEqual([true, true, true]);
  expect(fleet.robots[2]!.files.files.has("/imptdata/video_mimic_list/HelloAll/action.txt")).toBe(true);
  expect(fleet.cloud.received.filter(({ path }) => path.endsWith("bright_morning.mp3"))).toHaveLength(1);
  expect(dispose).toHaveBeenCalledTimes(3);
});

test("a task whose song was replaced by one of the same name must be synced again", async () => {
  const { addTask, updateTask } = useSwarmTaskStore.getState();
  const synced = { workActionNames: ["bow"], workMusicNames: songs.slice(1) };
  const other = addTask({ name: "Other", ...work, workId: "choreography:b", workMapping: "b" });
  const same = addTask({ name: "Same", ...work, workMapping: "Summer-Party" });
  for (const { id } of [other, same]) updateTask(id, synced);
  sync();
  await vi.waitFor(() => expect(toast()).toBe("Assets synced"));
  expect(getTaskById(other.id)?.workActionNames).toBeUndefined();
  expect(getTaskById(same.id)).toMatchObject(synced);
});

test.each<[string, (robot: SimulatedRobot) => void]>([
  ["refuses its files", (robot) => robot.files.answer(PUT, { status: 507 })],
  ["has lost its power", (robot) => robot.losePower()],
])("a robot that %s is named within seconds, and the task must be synced again", async (_, happen) => {
  happen(fleet.robots[1]!);
  onTestFinished(fleet.robots[1]!.comeBack);
  sync();
  await vi.waitFor(() => expect(toast()).toContain("Failed to sync assets to HU_Q73_01_007"), { timeout: 20_000 });
  expect(getTaskById(task.id)?.workActionNames).toBeUndefined();
  expect(holders()).toEqual([true, false, true]);
});

test.each([
  ["Gone", "Work not found. Go back and pick the linked work again."],
  ["", "Work not found. Go back and pick the linked work again."],
])("the user is told if the cloud does not have the work %j", async (workMapping, text) => {
  sync({ ...task, workMapping });
  await vi.waitFor(() => expect(toast()).toBe(text));
  expect(holders()).toEqual([false, false, false]);
});

test("leaving the page ends the sync", async () => {
  let begun = 0;
  for (const robot of fleet.robots) {
    robot.files.answer(PUT, async () => {
      begun++;
      await new Promise((resolve) => setTimeout(resolve, 300));
      return { status: 201 };
    });
  }
  const { unmount } = sync();
  await vi.waitFor(() => expect(begun).toBe(3));
  for (const { files } of fleet.robots) files.received.length = 0;
  unmount();
  await new Promise((resolve) => setTimeout(resolve, 800));
  expect(fleet.robots.flatMap(({ files }) => files.received)).toEqual([]);
  expect(getTaskById(task.id)?.workActionNames).toBeUndefined();
});
