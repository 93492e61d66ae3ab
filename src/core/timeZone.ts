import { useEffect } from "react";
import { AppState } from "react-native";

import { createStoredStore } from "@/platform/createStoredStore";
import { deviceTimeZone } from "@/platform/deviceTimeZone";

export const DEFAULT_TIME_ZONE = "UTC";

function isTimeZone(name?: string): name is string {
  if (!name) return false;
  try {
    new Intl.DateTimeFormat("en-US", { timeZone: name }).format();
    return true;
  } catch {
    return false;
  }
}

/** The first valid time zone among these names, or else the default time zone. */
export const firstValidTimeZone = (...names: (string | undefined)[]) => names.find(isTimeZone) ?? DEFAULT_TIME_ZONE;

export const getDeviceTimeZone = () =>
  firstValidTimeZone(deviceTimeZone(), new Intl.DateTimeFormat().resolvedOptions().timeZone);

type TimeZoneState = {
  /** The time zone in which times are shown. */
  timeZone: string;
  previousTimeZone: string | null;
  /** In milliseconds since 1970: the latest check of the time zone. `lastChangedAt`: its latest change. */
  lastCheckedAt: number | null;
  lastChangedAt: number | null;
  syncDeviceTimeZone(): void;
};

export const useTimeZoneStore = createStoredStore<TimeZoneState>(
  "timezone-storage",
  { saved: ["timeZone", "previousTimeZone", "lastCheckedAt", "lastChangedAt"] },
  (set, get) => ({
    timeZone: getDeviceTimeZone(),
    previousTimeZone: null,
    lastCheckedAt: null,
    lastChangedAt: null,
    syncDeviceTimeZone: () => {
      const { timeZone: previousTimeZone } = get();
      const timeZone = getDeviceTimeZone();
      const now = Date.now();
      if (timeZone === previousTimeZone) set({ lastCheckedAt: now });
      else set({ timeZone, previousTimeZone, lastCheckedAt: now, lastChangedAt: now });
    },
  }),
);

// The stored time zone may be that of an earlier trip. No time must be shown in that zone, not even for a moment.
useTimeZoneStore.subscribe((state, before) => {
  if (state._hasHydrated && !before._hasHydrated) state.syncDeviceTimeZone();
});

export const getCurrentTimeZone = () => useTimeZoneStore.getState().timeZone;

/** Adopts the device's time zone each time the user returns to the app. */
export function useDeviceTimeZoneSync() {
  useEffect(() => {
    const { syncDeviceTimeZone } = useTimeZoneStore.getState();
    const subscription = AppState.addEventListener("change", (state) => {
      if (state === "active") syncDeviceTimeZone();
    });
    return () => subscription.remove();
  }, []);
}
