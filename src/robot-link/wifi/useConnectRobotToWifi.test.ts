import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { startRobot } from "../../../simulator/robot/robot";
import { link } from "../link";
import { robotNow } from "../useRobotStore";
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

test("a robot that another tablet is teaching keeps its network", async () => {
  const robot = await startRobot("localhost", 0);
  robot.change({ robot_status: "Teaching" });
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Teaching"));
  const { result } = renderHook(() => useConnectRobotToWifi(texts, () => {}));
  act(() => result.current.connect({ network: { SSID: "Office" }, password: "secret12", isRemembered: false }));
  expect(useToastStore.getState().toast?.title).toBe("The robot is running. Please try again after it finishes.");
  expect(result.current.connectingTo).toBeUndefined();
  link.disconnect();
  robot.stop();
});
