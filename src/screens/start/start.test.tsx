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
/** The app's clock stands still unless it is told to go on; the sockets to the robot take their own time. */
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
  act(() => link.disconnect());
  robot.stop();
});

test("signed out: to sign-in once the last store has loaded, without a call to the robot", async () => {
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

test("signed in, the login being read after the first draw: home with the link, and nowhere else later", async () => {
  useUserStore.setState({ token: null, _hasHydrated: false });
  render(<App />);
  act(() => useUserStore.setState({ token: "t1", _hasHydrated: true }));
  await isLinked();
  expect(went()).toEqual(["/(home)/home"]);
  act(() => link.disconnect());
  await pass(1_100);
  expect(went()).toEqual(["/(home)/home"]);
});

test("no robot answers: to joining one after a second, in silence; a link that comes late changes nothing", async () => {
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

test("a tablet that takes its time to turn to the robot's Wi-Fi begins at home all the same", async () => {
  let turn = () => {};
  vi.spyOn(phoneWifi, "keepOnWifi").mockReturnValue(new Promise((resolve) => (turn = resolve)));
  render(<App />);
  await pass(1_500);
  expect(went()).toEqual([]);
  turn();
  await isLinked();
  expect(went()).toEqual(["/(home)/home"]);
  vi.restoreAllMocks();
});

test("the login is given up while the robot is awaited: to sign-in only", async () => {
  useRobotStore.setState({ wsUrl: "ws://localhost:1" });
  render(<App />);
  await pass(100);
  act(() => useUserStore.getState().clearUser());
  await pass(1_000);
  expect(went()).toEqual(["/(auth)/login"]);
});
