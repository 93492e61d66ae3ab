import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

import { testUser } from "../../simulator/cloud/accountRecords";
import { type Cloud, startCloud } from "../../simulator/cloud/cloud";
import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { ownAddress } from "../../vitest.cloud";
import { bindOnceOnline, getAndSetRobotConfig, getRobotList, resetConfigRobot } from "./binding";

const sn = "HU_Q73_01_001";
const profile = "GET /corvane/corvane/user/profile";
const serials = async () => (await getRobotList()).data?.list?.map((bound) => bound.sn);

let robot: SimulatedRobot;
let cloud: Cloud;
beforeAll(async () => {
  settings.robotAddress = ownAddress;
  cloud = await startCloud(settings.robotAddress);
  robot = await startRobot(settings.robotAddress, 5000, cloud.address);
  settings.corvaneUrl = `${cloud.address}/corvane`;
  return () => {
    robot.stop();
    cloud.stop();
  };
});
afterEach(() => void vi.useRealTimers());
beforeEach(() => {
  useUserStore.getState().setUser(testUser);
  useToastStore.setState({ toast: undefined });
  cloud.recover(profile);
  robot.config.received.length = 0;
});
const written = () => robot.config.received.filter(({ method }) => method === "POST").length;

test("a robot is unbound and bound again; the rest of its configuration stays", async () => {
  const before = { ...robot.config.config };
  await resetConfigRobot("", sn);
  expect(robot.config.config).toEqual({ ...before, access_key: "" });
  expect(await serials()).not.toContain(sn);

  await getAndSetRobotConfig();
  expect(robot.config.config).toEqual(before);
  await expect.poll(serials).toContain(sn);

  expect(await getAndSetRobotConfig()).toEqual(before);
  expect(written()).toBe(2);
});

test.each([
  ["the user has no key", { body: { data: {} } }],
  ["the registry fails", { status: 500 }],
])("nothing is written, and the user gets a message, when %s", async (_, answer) => {
  robot.config.config.access_key = "";
  cloud.answer(profile, answer);
  await expect(getAndSetRobotConfig()).rejects.toThrow("Request failed");
  expect(useToastStore.getState().toast?.title).toMatch("Request failed");
  expect(written()).toBe(0);
});

test.each([
  ["a robot without internet is bound as soon as it has some", () => {}, true],
  ["it is not bound after the user has signed out", () => useUserStore.getState().clearUser(), false],
])("%s, without any message to the user", async (_, change, isBound) => {
  robot.config.config.access_key = "";
  let tries = 0;
  cloud.answer(profile, () => ({ status: ++tries && 502 }));
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  bindOnceOnline();
  while (tries < 2) await vi.advanceTimersByTimeAsync(1_000);
  cloud.recover(profile);
  change();
  for (let seconds = 0; seconds < 30; seconds++) await vi.advanceTimersByTimeAsync(1_000);
  vi.useRealTimers();
  await new Promise((resolve) => setTimeout(resolve, 100));
  await expect.poll(() => !!robot.config.config.access_key).toBe(isBound);
  expect(useToastStore.getState().toast).toBeUndefined();
});

test.each([
  ["without a field", {}],
  ["that is empty", undefined],
  ["that is a page", "<html>"],
  ["that is a list", [{ device_name: "Zefra 001" }]],
])("a configuration reply %s is never written back", async (_, body) => {
  const before = { ...robot.config.config };
  robot.config.answer("GET /api/config", { body });
  await expect(getAndSetRobotConfig()).rejects.toThrow("Request failed");
  await expect(resetConfigRobot("", sn)).rejects.toThrow("Request failed");
  robot.config.recover("GET /api/config");
  expect(robot.config.config).toEqual(before);
  expect(await serials()).toContain(sn);
});

test.each(["", ".."])("with the serial number '%s', no robot is unbound", async (none) => {
  await expect(resetConfigRobot("", none)).rejects.toThrow("Request failed");
  expect(robot.config.received).toEqual([]);
});

test("a serial number is one segment of the path", async () => {
  await expect(resetConfigRobot("", "a b?c")).rejects.toThrow();
  expect(cloud.received.at(-1)?.params).toEqual({ sn: "a b?c" });
});
