import AsyncStorage from "@react-native-async-storage/async-storage";
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";

const deviceIn = (timeZone: string) =>
  vi.spyOn(Intl.DateTimeFormat.prototype, "resolvedOptions").mockReturnValue({ timeZone } as never);

const state = { timeZone: "Asia/Tokyo", previousTimeZone: null, lastCheckedAt: 1, lastChangedAt: null };
await AsyncStorage.setItem("timezone-storage", JSON.stringify({ state, version: 0 }));
deviceIn("Europe/Paris");
const { firstValidTimeZone, getCurrentTimeZone, useDeviceTimeZoneSync, useTimeZoneStore } = await import("./timeZone");

test("the app follows the device: after the start, and on each return", async () => {
  await vi.waitFor(() => expect(getCurrentTimeZone()).toBe("Europe/Paris"));
  const { previousTimeZone, lastChangedAt } = useTimeZoneStore.getState();
  expect(previousTimeZone).toBe("Asia/Tokyo");

  const { unmount } = renderHook(useDeviceTimeZoneSync);
  expect(useTimeZoneStore.getState()).toMatchObject({ previousTimeZone, lastChangedAt });

  const comeBack = () => act(() => void document.dispatchEvent(new Event("visibilitychange")));
  deviceIn("America/Lima");
  comeBack();
  expect(getCurrentTimeZone()).toBe("America/Lima");
  unmount();
  deviceIn("Asia/Shanghai");
  comeBack();
  expect(getCurrentTimeZone()).toBe("America/Lima");
});

test.each([
  [["Mars/Base", "Asia/Shanghai"], "Asia/Shanghai"],
  [["", undefined, "Mars/Base"], "UTC"],
])("of the time zones %o, the app uses %s", (names, timeZone) => {
  expect(firstValidTimeZone(...names)).toBe(timeZone);
});
