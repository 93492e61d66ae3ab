import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { settings } from "@/platform/settings";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { ownAddress } from "../../../vitest.cloud";
import { useRobotStore } from "../useRobotStore";
import { requestDownload, requestInstall } from "./firmwareActions";
import { followUpgrade, readUpgradeProgress } from "./followUpgrade";
import { getUpgradeStatus, upgradeSoft } from "./updateService";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";

const { getState, setState } = useFirmwareUpgradeStore;
const toast = () => useToastStore.getState().toast?.title;
const stage = () => [getState().step, getState().progress];
const paths = () => robot.updates.received.map(({ path }) => path);

let robot: SimulatedRobot;
beforeAll(async () => {
  settings.robotAddress = ownAddress;
  robot = await startRobot(settings.robotAddress);
  Object.assign(robot.updates.pace, { downloadMs: 0, installMs: 60_000 });
  return robot.stop;
});
beforeEach(() => {
  for (const endpoint of ["POST /download", "POST /install", "GET /upgrade_state"]) robot.updates.recover(endpoint);
  robot.updates.received.length = 0;
  useRobotStore.getState().report({ version: "1.0.0" });
  useRobotStore.getState().report({ battery: "30" });
  useRobotStore.getState().report({ robotStatus: "Damped" });
  getState().resetStage();
  getState().setLatestPackage({ version: "1.1.0", downloadUrl: "http://cloud/HU_Q73_01-1.1.0.bin" });
});

test("a download is requested once, and followed until it is complete", async () => {
  const first = requestDownload();
  expect(await requestDownload()).toBe(false);
  followUpgrade({ step: 0 });
  expect(await first).toBe(true);
  expect(stage()).toEqual([1, 0]);
  expect(paths()).toEqual(["/download"]);
  expect(robot.updates.received[0]?.body).toMatch(/name="sid"\s+-1\s/);
  expect(toast()).toBe("Download started");

  await readUpgradeProgress();
  expect(stage()).toEqual([1, 100]);
  expect(getState().pendingInstallVersion).toBe("1.1.0");
});

test("a download that the robot refuses, or that has no address, leaves nothing behind", async () => {
  robot.updates.answer("POST /download", { status: 500 });
  expect(await requestDownload()).toBe(false);
  expect(toast()).toBe("Download request failed, please try again");
  expect(getState()).toMatchObject({ step: 0, pendingInstallVersion: null, isRequestingDownload: false });

  setState({ latestPackage: { version: "1.1.0" } });
  expect(await requestDownload()).toBe(false);
  expect(toast()).toBe("Failed to get the installation package download URL");
  expect(paths()).toEqual(["/download"]);
});

test.each([
  ["", "OFF", "Damped", "battery is low"],
  ["", "ON", "Damped", "battery is low"],
  ["29", "OFF", "Damped", "battery is low"],
  ["29", "ON", "Damped", undefined],
  ["30", "OFF", "ZeroTorque", undefined],
  ["30", "ON", "Walk", "zero-torque or damped"],
])("with the battery at '%s' (charging: %s) in %s the installation is refused: %s", async (...given) => {
  const [battery, batChg, robotStatus, reason] = given;
  useRobotStore.getState().report({ battery, batChg, robotStatus });
  robot.updates.answer("POST /install", { body: {} });
  expect((await requestInstall()).blockedMessage ?? "").toMatch(reason ?? /^$/);
  expect(paths()).toEqual(reason ? [] : ["/install"]);
});

test("an accepted installation is shown after 5 seconds; a second one starts this time again", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  onTestFinished(() => void vi.useRealTimers());
  robot.updates.answer("POST /install", { body: {} });
  getState().setStage(1, 100);
  expect(await requestInstall()).toEqual({ ok: true });
  vi.advanceTimersByTime(3_000);
  await requestInstall();
  vi.advanceTimersByTime(4_000);
  expect(stage()).toEqual([1, 100]);
  vi.advanceTimersByTime(1_000);
  expect(stage()).toEqual([2, 0]);
});

test("a refused installation shows a message; an unanswered poll does not, since the robot may be restarting", async () => {
  robot.updates.answer("POST /install", { status: 500 });
  expect(await requestInstall()).toEqual({ ok: false });
  expect(toast()).toBe("Installation request failed, please try again");

  useToastStore.setState({ toast: undefined });
  robot.updates.answer("GET /upgrade_state", { status: 502 });
  getState().setStage(2, 50);
  await readUpgradeProgress();
  expect(stage()).toEqual([2, 50]);
  getState().setStage(3, 70);
  await readUpgradeProgress();
  expect(stage()).toEqual([3, 96]);
  expect(toast()).toBeUndefined();
});

test("a package can be downloaded and installed in one go", async () => {
  await upgradeSoft("http://cloud/HU_Q73_01-1.2.0.bin");
  await vi.waitFor(async () => expect(await getUpgradeStatus()).toMatchObject({ step: 2, version: "HU_Q73_01-1.2.0" }));
});
