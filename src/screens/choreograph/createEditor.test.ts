import { expect, test, vi } from "vitest";

import { useUserStore } from "@/core/useUserStore";

import { createEditor } from "./createEditor";

test("a song of unknown length is measured, which does not count as an edit", async () => {
  Object.defineProperties(HTMLMediaElement.prototype, {
    src: {
      set(this: HTMLMediaElement) {
        setTimeout(() => this.onloadeddata?.(new Event("loadeddata")));
      },
    },
    duration: { value: 12 },
    load: { value() {} },
    pause: { value() {} },
  });
  const { tracks, release } = createEditor();
  const song = { id: "1", name: "a.mp3", uri: "https://cloud/a.mp3", clipStart: 2 };
  tracks.reopen({ name: "Party", robotType: "" }, { music: [song], actions: [] });
  await vi.waitFor(() =>
    expect(tracks.store.getState().music).toEqual([{ ...song, sourceDuration: 12, duration: 10, clipEnd: 12 }]),
  );
  expect(tracks.hasUnsavedChanges()).toBe(false);
  release();
});

test("unsaved tracks are restored for the same user and the same work", () => {
  const { setUser, clearUser } = useUserStore.getState();
  const songsIn = (phonenumber: string, work: string) => {
    setUser({ token: "t", phonenumber });
    return createEditor(work).tracks.store.getState().music.length;
  };
  setUser({ token: "t", phonenumber: "kim@example.com" });
  const { tracks, discard, release } = createEditor("");
  tracks.insertMusic({ id: "1", name: "a.mp3", uri: "https://cloud/a.mp3", duration: 5 }, 0);
  clearUser();
  release();
  expect([songsIn("lee@example.com", ""), songsIn("kim@example.com", "Party"), songsIn("kim@example.com", "")]).toEqual(
    [0, 0, 1],
  );
  discard();
  release();
  expect(songsIn("kim@example.com", "")).toBe(0);
});
