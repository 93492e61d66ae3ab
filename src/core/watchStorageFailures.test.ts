import { expect, test, vi } from "vitest";

import { createStoredStore } from "@/platform/createStoredStore";
import { deviceStorage } from "@/platform/deviceStorage";

import { useToastStore } from "./overlays/toastApi";
import { watchStorageFailures } from "./watchStorageFailures";

test("with a full storage, the user is told once that changes are lost", async () => {
  const write = vi.spyOn(deviceStorage, "setItem").mockRejectedValue(new Error("database or disk is full"));
  const store = createStoredStore("test", { saved: ["name"] }, () => ({ name: "" }));
  const shown = vi.fn();
  useToastStore.subscribe(({ toast }) => shown(toast?.title));
  watchStorageFailures();
  for (const name of ["Kim", "Lee"]) {
    write.mockClear();
    store.setState({ name });
    await vi.waitFor(() => expect(write).toHaveBeenCalled());
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
  expect(shown.mock.calls).toEqual([[expect.stringMatching("Changes cannot be saved")]]);
});
