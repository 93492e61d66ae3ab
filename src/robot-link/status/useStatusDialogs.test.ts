import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { settings } from "@/platform/settings";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { ownAddress } from "../../../vitest.cloud";
import { useFirmwareUpgradeStore } from "../firmware/useFirmwareUpgradeStore";
import { useStatusDialogs } from "./useStatusDialogs";

let robot: SimulatedRobot;
beforeAll(async () => {
  settings.robotAddress = ownAddress;
  robot = await startRobot(settings.robotAddress);
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
});
afterAll(() => {
  vi.useRealTimers();
  robot.stop();
});

test.each([
  ["leads to the robot's status", [], "status"],
  ["opens nothing once the user has put it off", ["closeDownload", "close"], undefined],
] as const)("an accepted download %s", async (_, presses, expected) => {
  useFirmwareUpgradeStore.getState().setLatestPackage({ downloadUrl: "http://cloud/HU_Q73_01-1.1.0.bin" });
  useToastStore.setState({ toast: undefined });
  const { result } = renderHook(useStatusDialogs);
  act(() => result.current.open("download"));
  act(() => void result.current.download());
  for (const press of presses) act(() => result.current[press]());

  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe("Download started"));
  await act(() => vi.advanceTimersByTimeAsync(6_000));
  expect(result.current.dialog).toBe(expected);
});
