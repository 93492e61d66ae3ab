import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useErrorToasts } from "@/core/overlays/errorToasts";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { phoneWifi } from "@/platform/phoneWifi";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { route } from "../../vitest.router";
import { link } from "./link";
import { useMoving } from "./linkEnd";
import { useKeptLink } from "./useKeptLink";
import { useRobotStore } from "./useRobotStore";
import { useWebSocket } from "./useWebSocket";

const hub = "(home)/home";
const joining = "(device)/robotConnection";
const pause = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));
const toasts = () => useErrorToasts.getState().toasts;

let robot: SimulatedRobot;
const onMessage = vi.fn();
/** The app: its owner of the link, and a screen that listens. */
function start(first: string) {
  route.segments = first.split("/");
  const { result, rerender } = renderHook(() => {
    useKeptLink();
    return useWebSocket({ onMessage });
  });
  return {
    screen: result,
    goTo(next: string) {
      route.segments = next.split("/");
      rerender();
    },
    becomes: (isConnected: boolean) =>
      vi.waitFor(() => expect(result.current.isConnected).toBe(isConnected), { timeout: 3_000 }),
  };
}
const move = (isMoved: boolean) => act(() => useMoving.setState({ isBusy: isMoved, isMoved }));
const signOut = () => act(() => void useUserStore.getState().clearUser());

beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  useRobotStore.setState({ wsUrl: `ws://localhost:${robot.port}` });
  useUserStore.setState({ token: "t1" });
  onMessage.mockClear();
});
afterEach(() => {
  act(() => link.disconnect());
  robot.stop();
  route.segments = [];
});

test("whoever ends the link on the way to another robot finds it open again on the hub", async () => {
  const { screen, goTo, becomes } = start(hub);
  await becomes(true);
  act(() => screen.current.disconnect());
  goTo("(device)");
  await pause(100);
  expect(screen.current.isConnected).toBe(false);

  goTo("(profile)");
  goTo(hub);
  await becomes(true);
  await vi.waitFor(() => expect(onMessage).toHaveBeenCalled());
});

test("on the joining page a lost robot is not called back, and nothing says so; on the hub it is again", async () => {
  const { screen, goTo, becomes } = start(joining);
  await pause(100);
  expect(screen.current.isConnected).toBe(false);
  act(() => screen.current.connect());
  await becomes(true);
  act(() => robot.drop());
  await becomes(false);
  await pause(1_200);
  expect([screen.current.isConnected, toasts()]).toEqual([false, []]);

  goTo(hub);
  await becomes(true);
  act(() => robot.leave());
  await becomes(false);
  expect(toasts()).toHaveLength(1);
  goTo(joining);
  expect(toasts()).toEqual([]);
  robot.comeBack();
  await pause(1_200);
  expect(robot.listenerCount()).toBe(0);
});

test("a fleet, which has links of its own, leaves this one as it is", async () => {
  const { screen, goTo, becomes } = start("(swarm)/swarmRunning");
  await pause(100);
  expect(screen.current.isConnected).toBe(false);
  act(() => screen.current.connect());
  await becomes(true);
  goTo("(swarm)/swarmTaskList");
  expect(screen.current.isConnected).toBe(true);
});

test("the link ends where a fleet is led, but not while the app moves the robot, whoever asks", async () => {
  const { screen, goTo, becomes } = start(hub);
  await becomes(true);
  move(true);
  expect(screen.current.disconnect()).toBe(false);
  expect(useToastStore.getState().toast?.title).toMatch(/^The robot is running/);
  goTo("(swarm)");
  await pause(100);
  expect(screen.current.isConnected).toBe(true);
  move(false);
  await becomes(false);
  goTo(hub);
  await becomes(true);
});

test("the link ends with the login, also while the robot is out of reach, and needs one to open", async () => {
  const { goTo, becomes } = start(hub);
  await becomes(true);
  act(() => robot.leave());
  await becomes(false);
  signOut();
  robot.comeBack();
  const onOpen = vi.fn();
  const stop = link.subscribeOpen(onOpen);
  await pause(1_200);
  goTo("(console)");
  await pause(100);
  expect(onOpen).not.toHaveBeenCalled();
  stop();
  act(() => void useUserStore.setState({ token: "t2" }));
  await becomes(true);
  signOut();
  await becomes(false);
});

test("a run that outlives the login keeps the link to its end, also one that is lost meanwhile", async () => {
  const { screen, becomes } = start(hub);
  await becomes(true);
  move(true);
  signOut();
  act(() => robot.drop());
  await becomes(false);
  // Out of sight, it reports no run.
  move(false);
  await becomes(true);
  move(true);

  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  move(false);
  await act(() => vi.advanceTimersByTimeAsync(1_900));
  expect(screen.current.isConnected).toBe(true);
  await act(() => vi.advanceTimersByTimeAsync(100));
  expect(screen.current.isConnected).toBe(false);
  vi.useRealTimers();
});

test("the app's traffic stays on the Wi-Fi from before the first attempt until nothing seeks the robot", async () => {
  const steps: string[] = [];
  vi.spyOn(phoneWifi, "hold").mockImplementation(async () => void steps.push("hold"));
  vi.spyOn(phoneWifi, "letGo").mockImplementation(() => void steps.push("let go"));
  const stop = link.subscribeOpen(() => steps.push("linked"));
  const { screen, becomes } = start(hub);
  await becomes(true);
  act(() => robot.drop());
  await becomes(false);
  await becomes(true);
  act(() => screen.current.disconnect());
  expect(steps).toEqual(["hold", "linked", "hold", "linked", "let go"]);
  stop();
  vi.restoreAllMocks();
});

test("whoever leaves the fleet's rooms, also by the back key, has the internet again", () => {
  const letGo = vi.spyOn(phoneWifi, "letGo");
  const { goTo } = start("(swarm)/swarmTaskList");
  goTo("(swarm)/executeDevice");
  expect(letGo).not.toHaveBeenCalledWith("fleet");
  goTo(hub);
  expect(letGo).toHaveBeenCalledWith("fleet");
  vi.restoreAllMocks();
});
