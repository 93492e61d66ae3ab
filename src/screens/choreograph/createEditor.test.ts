import { expect, test, vi } from "vitest";

import { createEditor } from "./createEditor";

test("a song that tells no length is measured, and that is no edit", async () => {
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
  tracks.reopen("Party", { music: [song], actions: [] });
  await vi.waitFor(() =>
    expect(tracks.store.getState().music).toEqual([{ ...song, sourceDuration: 12, duration: 10, clipEnd: 12 }]),
  );
  expect(tracks.hasUnsavedChanges()).toBe(false);
  release();
});
