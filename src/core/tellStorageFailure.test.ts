import { expect, test, vi } from "vitest";

import { createStoredStore } from "@/platform/createStoredStore";
import { deviceStorage } from "@/platform/deviceStorage";

import { toastApi, useToastStore } from "./overlays/toastApi";
import { tellStorageFailure } from "./tellStorageFailure";

test("with a full storage, the user is told once that changes are lost, and never that one was saved", async () => {
  const write = vi.spyOn(deviceStorage, "setItem").mockRejectedValue(new Error("database or disk is full"));
  const store = createStoredStore("test", { saved: ["name"] }, () => ({ name: "" }));
  tellStorageFailure();
  store.setState({ name: "Kim" });
  const isTold = () =>
    vi.waitFor(() => expect(useToastStore.getState().toast?.title).toMatch("Changes cannot be saved"));
  await isTold();
  toastApi.close();
  write.mockClear();
  store.setState({ name: "Lee" });
  await vi.waitFor(() => expect(write).toHaveBeenCalled());
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(useToastStore.getState().toast).toBeUndefined();
  for (const name of ["Mia", "Noa"]) {
    store.setState({ name });
    toastApi.success("Saved");
    await isTold();
  }
});
