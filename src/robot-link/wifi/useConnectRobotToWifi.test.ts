import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { useConnectRobotToWifi } from "./useConnectRobotToWifi";

const texts = {
  failed: "common.components.networkSettings.configureFailedRetry",
  wrongPassword: "common.components.networkSettings.wrongPasswordRetry",
} as const;

test.each([
  ["no network is chosen", undefined, "Please select a network first"],
  ["the robot is gone", { SSID: "Home" }, "Robot is not connected. Please connect the robot first."],
])("the user is told that %s", (_, network, text) => {
  const { result } = renderHook(() => useConnectRobotToWifi(texts, () => {}));
  result.current.connect({ network, password: "secret", isRemembered: false });
  expect(useToastStore.getState().toast?.title).toBe(text);
  expect(result.current.connectingTo).toBeUndefined();
});
