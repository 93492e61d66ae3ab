import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";

import { useFirmwareUpgradeStore } from "./firmware/useFirmwareUpgradeStore";
import { useRobotStore } from "./useRobotStore";
import { useScreenOn } from "./useScreenOn";

test("the screen stays on while a robot is connected, and while it restarts with new firmware", async () => {
  let locks = 0;
  const request = async () => {
    locks++;
    return { release: () => locks-- };
  };
  vi.stubGlobal("navigator", { wakeLock: { request } });
  const { setIsConnected } = useRobotStore.getState();
  const { setStage, resetStage } = useFirmwareUpgradeStore.getState();
  const { unmount } = renderHook(useScreenOn);
  const after = async (change: () => void) => {
    await act(async () => change());
    return locks;
  };
  expect(locks).toBe(0);
  expect(await after(() => setIsConnected(true))).toBe(1);
  expect(await after(() => setStage(3, 0))).toBe(1);
  expect(await after(() => setIsConnected(false))).toBe(1);
  expect(await after(() => resetStage())).toBe(0);
  expect(await after(() => setIsConnected(true))).toBe(1);
  expect(await after(unmount)).toBe(0);
  vi.unstubAllGlobals();
});
