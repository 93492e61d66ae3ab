import { act, render } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useErrorToasts } from "@/core/overlays/errorToasts";
import { useToastStore } from "@/core/overlays/toastApi";
import { useTimeZoneStore } from "@/core/timeZone";
import { useUserStore } from "@/core/useUserStore";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { phoneWifi } from "@/platform/phoneWifi";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { useLinkLifecycle } from "@/robot-link/useLinkLifecycle";
import { useLocaleStore } from "@/texts";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { router } from "../../../vitest.router";
import { Start } from "./Start";

function App() {
  useLinkLifecycle();
  return <Start />;
}
const stores = [useUserStore, useLocaleStore, useTimeZoneStore, useVoiceQuickEntryStore];
/** Lets time pass for the app. Its sockets to the robot need real time. */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const realTimeout = setTimeout;
async function isLinked() {
  while (!link.getIsConnected()) await act(() => new Promise((resolve) => realTimeout(resolve, 5)));
}
const went = () => router.replace.mock.calls.flat();

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  useRobotStore.setState({ wsUrl: `ws://localhost:${robot.port}` });
  await vi.waitFor(() => expect(stores.every((store) => store.getState()._hasHydrated)).toBe(true));
  useUserStore.setState({ token: "t1" });
  router.replace.mockClear();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  act(() => link.disconnect());
  robot.stop();
});

test("without a login, the app opens the sign-in screen when all stores have loaded, and does not connect to the robot", async () => {
  useUserStore.setState({ token: null });
  stores.forEach((store) => store.getState().setHasHydrated(false));
  render(<App />);
  for (const store of stores) {
    expect(went()).toEqual([]);
    act(() => store.getState().setHasHydrated(true));
  }
  expect(went()).toEqual(["/(auth)/login"]);
  await pass(100);
  await new Promise((resolve) => realTimeout(resolve, 100));
  expect(link.getIsConnected()).toBe(false);
});

test("with a login, the app opens the home screen when the link is up, and no other screen when the link is lost", async () => {
  useUserStore.setState({ token: null, _hasHydrated: false });
  render(<App />);
  act(() => useUserStore.setState({ token: "t1", _hasHydrated: true }));
  await isLinked();
  expect(went()).toEqual(["/(home)/home"]);
  act(() => link.disconnect());
  await pass(1_100);
  expect(went()).toEqual(["/(home)/home"]);
});

test("if no robot answers within a second, the screen for adding one opens without a message, and stays when the link is up", async () => {
  const { wsUrl } = useRobotStore.getState();
  useRobotStore.setState({ wsUrl: "ws://localhost:1" });
  const failed = new Promise((resolve) => link.subscribeError(resolve));
  render(<App />);
  await act(() => failed);
  await pass(999);
  expect(went()).toEqual([]);
  await pass(1);
  expect(went()).toEqual(["/(device)"]);
  expect([useToastStore.getState().toast, useErrorToasts.getState().toasts]).toEqual([undefined, []]);

  act(() => link.connect(wsUrl));
  await isLinked();
  expect(went()).toEqual(["/(device)"]);
});

test("the home screen also opens if the tablet switches slowly to the robot's Wi-Fi", async () => {
  let turn = () => {};
  vi.spyOn(phoneWifi, "keepOnWifi").mockReturnValue(new Promise((resolve) => (turn = resolve)));
  render(<App />);
  await pass(1_500);
  expect(went()).toEqual([]);
  turn();
  await isLinked();
  expect(went()).toEqual(["/(home)/home"]);
});

test("if the login ends while the app waits for the robot, only the sign-in screen opens", async () => {
  useRobotStore.setState({ wsUrl: "ws://localhost:1" });
  render(<App />);
  await pass(100);
  act(() => useUserStore.getState().clearUser());
  await pass(1_000);
  expect(went()).toEqual(["/(auth)/login"]);
});
