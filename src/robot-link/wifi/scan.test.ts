import { expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { handleWifiScanError } from "./scan";

const location = "Scanning for Wi-Fi needs the location service. Opening the settings...";
test.each([
  [new Error("Location service is turned off"), location],
  ["LocationServices are currently NOT ENABLED", location],
  [new Error("Location permission is not granted"), "Failed to load the Wi-Fi list"],
  [{ code: 7 }, "Failed to load the Wi-Fi list"],
])("a failed scan: %s", (error, text) => {
  handleWifiScanError(error);
  expect(useToastStore.getState().toast?.title).toBe(text);
});
