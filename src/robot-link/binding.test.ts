import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useEnvStore } from "@/core/buildSwitches";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

import { testUser } from "../../simulator/cloud/accountRecords";
import { type Cloud, startCloud } from "../../simulator/cloud/cloud";
import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { ownAddress } from "../../vitest.cloud";
import { bindOnceOnline, getAndSetRobotConfig, getRobotList, resetConfigRobot } from "./binding";
import { useRobotStore } from "./useRobotStore";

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
  useRobotStore.getState().setIsConnected(true);
  useRobotStore.getState().report({ accid: sn, hasReported: true });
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
  ["the user has no key", () => cloud.answer(profile, { body: { data: {} } })],
  ["the registry fails", () => cloud.answer(profile, { status: 500 })],
  ["the link is down", () => useRobotStore.getState().setIsConnected(false)],
  [
    "the link is lost and comes back before the key, and the robot has not reported again",
    () =>
      cloud.answer(profile, () => {
        useRobotStore.getState().setIsConnected(false);
        useRobotStore.getState().setIsConnected(true);
        return { body: { data: { access_key: "k1" } } };
      }),
  ],
  [
    "another robot comes before the key",
    () =>
      cloud.answer(profile, () => {
        useRobotStore.getState().report({ accid: "HU_Q73_01_002" });
        return { body: { data: { access_key: "k1" } } };
      }),
  ],
])("nothing is written, and the user gets a message, when %s", async (_, misbehave) => {
  robot.config.config.access_key = "";
  misbehave();
  await expect(getAndSetRobotConfig()).rejects.toThrow("Request failed");
  expect(useToastStore.getState().toast?.title).toMatch("Request failed");
  expect(written()).toBe(0);
});

test("the simulator's robot is bound without a link", async () => {
  robot.config.config.access_key = "";
  settings.simulatorAddress = settings.robotAddress;
  useEnvStore.getState().switchToSim();
  useRobotStore.getState().setIsConnected(false);
  await getAndSetRobotConfig();
  useEnvStore.getState().switchToReal();
  expect(robot.config.config.access_key).toBeTruthy();
});

test.each([
  ["a robot without internet is bound as soon as it has some", () => {}, true],
  ["not another robot", () => useRobotStore.getState().report({ accid: "HU_Q73_01_002" }), false],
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

test("a robot that takes a while to report its id is bound all the same", async () => {
  robot.config.config.access_key = "";
  useRobotStore.getState().report({ accid: "" });
  cloud.answer(profile, { status: 502 });
  bindOnceOnline();
  await new Promise((resolve) => setTimeout(resolve, 300));
  cloud.recover(profile);
  useRobotStore.getState().report({ accid: sn });
  await expect.poll(() => robot.config.config.access_key).toBeTruthy();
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

test.each([
  ["the link is down", () => useRobotStore.getState().setIsConnected(false)],
  ["another robot has its place", () => useRobotStore.getState().report({ accid: "HU_Q73_01_002" })],
])("a robot keeps its owner when %s", async (_, change) => {
  change();
  await expect(resetConfigRobot("", sn)).rejects.toThrow("Request failed");
  expect(written()).toBe(0);
  expect(await serials()).toContain(sn);
});

test("a serial number is one segment of the path", async () => {
  useRobotStore.getState().report({ accid: "a b?c" });
  await expect(resetConfigRobot("", "a b?c")).rejects.toThrow();
  expect(cloud.received.at(-1)?.params).toEqual({ sn: "a b?c" });
});
