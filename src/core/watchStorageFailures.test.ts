import { expect, test, vi } from "vitest";

import { createStoredStore } from "@/platform/createStoredStore";
import { deviceStorage } from "@/platform/deviceStorage";

import { toastApi, useToastStore } from "./overlays/toastApi";
import { watchStorageFailures } from "./watchStorageFailures";

test("with a full storage, the user is told once that changes are lost, and again with each success", async () => {
  const write = vi.spyOn(deviceStorage, "setItem").mockRejectedValue(new Error("database or disk is full"));
  const store = createStoredStore("test", { saved: ["name"] }, () => ({ name: "" }));
  const toast = () => useToastStore.getState().toast;
  const fail = async (name: string) => {
    write.mockClear();
    store.setState({ name });
    await vi.waitFor(() => expect(write).toHaveBeenCalled());
    await new Promise((resolve) => setTimeout(resolve, 50));
  };
  const lost = expect.stringMatching("Changes cannot be saved");
  watchStorageFailures();
  await fail("Kim");
  expect(toast()).toMatchObject({ title: lost });
  toastApi.close();
  await fail("Lee");
  expect(toast()).toBeUndefined();

  for (const name of ["Mia", "Noa"]) {
    toastApi.success("Task created");
    await fail(name);
    expect(toast()).toMatchObject({ title: "Task created", action: "warning", description: lost });
  }
  toastApi.success("E-Stop activated", { isAboutStop: true });
  await fail("Zoe");
  toastApi.info("The next toast");
  expect(toast()?.title).toBe("The next toast");
  toastApi.error("The robot was not stopped");
  await fail("Ben");
  expect([toast()?.title, toast()?.description]).toEqual(["The robot was not stopped", undefined]);
});
