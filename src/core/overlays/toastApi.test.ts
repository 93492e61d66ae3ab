import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "./toastApi";

const shown = () => useToastStore.getState().toast;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  toastApi.close();
  vi.useRealTimers();
});

test("a new toast replaces a loading one, and closes after its own time", () => {
  toastApi.info("Old");
  vi.advanceTimersByTime(2_000);
  toastApi.loading("Exporting", { duration: 10 });
  vi.advanceTimersByTime(60_000);
  expect(shown()).toMatchObject({ title: "Exporting", action: "loading" });
  toastApi.success("Exported", { action: "error" });
  vi.advanceTimersByTime(2_999);
  expect(shown()).toMatchObject({ title: "Exported", action: "success", placement: "top" });
  vi.advanceTimersByTime(1);
  expect(shown()).toBeUndefined();
});

test.each([0, -1, NaN, Infinity, "500" as unknown as number])(
  "a toast with a duration of %o stays until it is closed",
  (duration) => {
    toastApi.show("Stay", { duration });
    vi.advanceTimersByTime(60_000);
    expect(shown()?.title).toBe("Stay");
    toastApi.close();
    expect(shown()).toBeUndefined();
  },
);
