import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { useRobotStore } from "../useRobotStore";
import { useWifiHandover } from "./useWifiHandover";

const texts = {
  failed: "common.components.networkSettings.configureFailedRetry",
  wrongPassword: "common.components.networkSettings.wrongPasswordRetry",
} as const;

test.each([
  ["no network is chosen", undefined, {}, "Please select a network first"],
  ["the robot is gone", { SSID: "Home" }, {}, "Robot is not connected. Please connect the robot first."],
  [
    "somebody is teaching the robot",
    { SSID: "Home" },
    { isConnected: true, robotStatus: "Teaching" },
    "The robot is running. Please try again after it finishes.",
  ],
])("the user is told that %s", (_, network, reported, text) => {
  useRobotStore.setState(({ robot }) => ({ robot: { ...robot, ...reported } }));
  const { result } = renderHook(() => useWifiHandover(texts, () => {}));
  result.current.connect({ network, password: "secret", isRemembered: false });
  expect(useToastStore.getState().toast?.title).toBe(text);
  expect(result.current.connectingTo).toBeUndefined();
});
