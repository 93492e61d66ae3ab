import { renderHook } from "@testing-library/react";
import { act } from "react";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useEnvStore, useProductionStore } from "@/core/buildSwitches";
import { settings } from "@/platform/settings";

import { packageEntry } from "../../../simulator/cloud/packages";
import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { ownAddress, type Cloud, startTestCloud } from "../../../vitest.cloud";
import { useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";
import { useInstallationCover } from "./useInstallationCover";
import { useLatestPackage } from "./useLatestPackage";
import { useUpgradePolling } from "./useUpgradePolling";

const { getState, setState } = useFirmwareUpgradeStore;
const list = "GET /main/api/common/listPackage";
const latest = () => getState().latestPackage?.version;
const setAccid = (accid: string) => act(() => useRobotStore.getState().report({ accid: accid }));

let robot: SimulatedRobot;
let cloud: Cloud;
beforeAll(async () => {
  settings.robotAddress = ownAddress;
  cloud = await startTestCloud();
  robot = await startRobot(settings.robotAddress);
  Object.assign(cloud.packages, {
    HU_Q73_01: [packageEntry("HU_Q73_01", "7.3.0")],
    HU_W84_01: [packageEntry("HU_W84_01", "8.4.0")],
  });
  return () => {
    robot.stop();
    cloud.stop();
  };
});
afterEach(() => void vi.useRealTimers());
beforeEach(() => {
  cloud.recover(list);
  useRobotStore.getState().resetRobot();
  setState({ latestPackage: null, step: 0, progress: 0 });
});

test("the newest package is for the connected robot's type; testers get another one", async () => {
  renderHook(useLatestPackage);
  setAccid("HU_Q73_01_001");
  setAccid("HU_W84_01_001");
  await expect.poll(latest).toBe("8.4.0");
  act(() => useProductionStore.getState().switchToBeta());
  await expect.poll(latest).toBe("1.2.0.20270102");
  act(() => useProductionStore.getState().switchToProduction());
  await expect.poll(latest).toBe("8.4.0");
});

test("if the list cannot be fetched, nothing is offered: the previous package may be for another type", async () => {
  renderHook(useLatestPackage);
  setAccid("HU_Q73_01_001");
  await expect.poll(latest).toBe("7.3.0");
  cloud.answer(list, { status: 500 });
  setAccid("HU_W84_01_001");
  expect(latest()).toBeUndefined();
});

test("the list is fetched again when the tablet has internet", async () => {
  const products: unknown[] = [];
  cloud.answer(list, ({ query }) => ({ status: products.push(query.get("product")) && 502 }));
  renderHook(useLatestPackage);
  setAccid("HU_Q73_01_001");
  await expect.poll(() => products).toContain("HU_Q73_01");
  cloud.recover(list);
  window.dispatchEvent(new Event("online"));
  await expect.poll(latest).toBe("7.3.0");
});

const outdated = { isConnected: true, accid: "HU_Q73_01_001", version: "1.0.0" };
test.each([
  ["an outdated robot every 5 seconds", outdated, {}, 3],
  ["a robot without a newer package never", { ...outdated, version: "1.1.0" }, {}, 0],
  ["an unknown robot never", { ...outdated, accid: "" }, {}, 0],
  ["a download every second", outdated, { step: 1, progress: 99 }, 11],
  ["a complete download every 5 seconds", outdated, { step: 1, progress: 100 }, 3],
  ["a restarting robot every second, though it is gone", { ...outdated, isConnected: false }, { step: 3 }, 11],
] as const)("the app polls %s", (_, reported, upgrade, polls) => {
  robot.updates.answer("GET /upgrade_state", { body: { step: 9 } });
  const calls = vi.spyOn(globalThis, "fetch").mockClear();
  useRobotStore.setState((state) => ({ robot: { ...state.robot, ...reported } }));
  setState({ latestPackage: { version: "1.1.0" }, ...upgrade });
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const { unmount } = renderHook(useUpgradePolling);
  vi.advanceTimersByTime(10_000);
  unmount();
  expect(calls).toHaveBeenCalledTimes(polls);
});

test.each([
  ["an installation", { step: 2 }, { isConnected: true, robotStatus: "Damped" }, true],
  ["a restart, the link being closed", { step: 3 }, { isConnected: false, robotStatus: "Damped" }, true],
  ["a robot that walks", { step: 2 }, { isConnected: true, robotStatus: "Walk" }, false],
  ["one that was walking when its link was lost", { step: 2 }, { isConnected: false, robotStatus: "Walk" }, false],
  ["a download", { step: 1 }, { isConnected: true, robotStatus: "Damped" }, false],
] as const)("%s, with %o and %o, covers the screen: %s", (_, upgrade, reported, isCovered) => {
  setState(upgrade);
  useRobotStore.setState((state) => ({ robot: { ...state.robot, ...reported } }));
  expect(renderHook(useInstallationCover).result.current).toBe(isCovered);
});

test("an installation without any progress for five minutes no longer covers the screen, until it progresses", () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  setState({ step: 3, progress: 70 });
  const { result } = renderHook(useInstallationCover);
  const isCoveredAfter = (minutes: number) => {
    act(() => vi.advanceTimersByTime(minutes * 60_000));
    return result.current;
  };
  expect(isCoveredAfter(4)).toBe(true);
  act(() => getState().setStage(3, 96));
  expect([isCoveredAfter(4), isCoveredAfter(1)]).toEqual([true, false]);
  act(() => getState().setStage(2, 10));
  expect(result.current).toBe(true);
});

test("in simulator mode, the robot is not polled", () => {
  useEnvStore.getState().switchToSim();
  const calls = vi.spyOn(globalThis, "fetch").mockClear();
  setState({ step: 1 });
  renderHook(useUpgradePolling).unmount();
  expect(calls).not.toHaveBeenCalled();
  useEnvStore.getState().switchToReal();
});
