import { act, renderHook } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { toastNow } from "@/content/run/simulated";
import type { DanceItem } from "@/content/works/DanceItem";
import { hubDanceToWorkItem } from "@/content/works/toWorkItem";
import { pause } from "@/core/flow";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { ownAddress, type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { createEditor } from "../createEditor";
import { useAddMaterial } from "../tracks/useAddMaterial";
import { useReopenedWork } from "./useReopenedWork";

let cloud: Cloud;
beforeAll(async () => {
  cloud = await startTestCloud(ownAddress);
  useUserStore.getState().setUser(testUser);
  // The test environment cannot load videos, so each video keeps the length that is stored with its work.
  Object.defineProperties(HTMLMediaElement.prototype, {
    src: {
      set(this: HTMLMediaElement) {
        setTimeout(() => this.onerror?.(""));
      },
    },
    load: { value() {} },
    pause: { value() {} },
  });
  return () => cloud.stop();
});
const join = (accid: string) => act(() => useRobotStore.getState().report({ accid }));
beforeEach(() => join("HU_Q73_01_001"));

async function reopen() {
  const { tracks, ...editor } = createEditor();
  renderHook(() => useReopenedWork({ tracks, ...editor }, "Summer-Party"));
  const now = () => {
    const { work, actions } = tracks.store.getState();
    return [work?.robotType, actions.length];
  };
  await vi.waitFor(() => expect(now()).toEqual(["HU_Q73_01", 3]));
  const removeOne = () => {
    tracks.select({ track: "actions", id: tracks.store.getState().actions[0]!.id });
    tracks.removeSelected();
  };
  return { now, removeOne };
}

test("if there is no such work for another robot type, the tracks stay", async () => {
  const { now } = await reopen();
  join("HU_W84_01_014");
  await vi.waitFor(() => expect(toastNow()).toBe("Work not found"));
  expect(now()).toEqual(["HU_Q73_01", 3]);
});

test("edits are kept when a robot of another type connects", async () => {
  const { now, removeOne } = await reopen();
  removeOne();
  join("HU_W84_01_014");
  await pause(50);
  expect(now()).toEqual(["HU_Q73_01", 2]);
});

test("from the library, a work is added as separate videos, each with its own file", async () => {
  const editor = createEditor();
  const { result } = renderHook(() => useAddMaterial(editor));
  const dance = { id: "1", title: "Summer-Party", videoUri: "", duration: "" } as DanceItem;
  const material = { kind: "dance", item: dance, origin: "mine", work: hubDanceToWorkItem(dance) } as const;
  act(() => void result.current(material));
  const { tracks } = editor;
  await vi.waitFor(() => expect(tracks.store.getState().actions).toHaveLength(3));
  const files = tracks.store.getState().actions.map(({ origin }) => origin && "file" in origin && origin.file);
  expect(new Set(files).size).toBe(3);

  // For an official dance, the user's work with the same name is ignored. So the dance is added as a single video.
  const official = { ...dance, duration: "00:16" };
  await act(() => result.current({ ...material, item: official, origin: "official" }));
  expect(tracks.store.getState().actions).toHaveLength(4);

  // Without the lists, the app does not know which actions the robot would have to perform.
  cloud.answer("GET /content/api/v1/mimic-dance/list", { status: 500 });
  cloud.answer("GET /content/api/v1/mimic-dance/list-merged", { status: 500 });
  await act(() => result.current({ ...material, item: official }));
  expect(toastNow()).toBe("Failed to load work");
  expect(tracks.store.getState().actions).toHaveLength(4);
});
