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
import { useLinkLifecycle } from "./useLinkLifecycle";
import { useRobotStore } from "./useRobotStore";
import { useWebSocket } from "./useWebSocket";

const hub = "(home)/home";
const joining = "(device)/robotConnection";
const pause = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));
const toasts = () => useErrorToasts.getState().toasts;

let robot: SimulatedRobot;
const onMessage = vi.fn();
/** The app with its link, and a screen that listens to messages. */
function start(first: string) {
  route.segments = first.split("/");
  const { result, rerender } = renderHook(() => {
    useLinkLifecycle();
    return useWebSocket({ onMessage });
  });
  return {
    screen: result,
    goTo(next: string) {
      route.segments = next.split("/");
      rerender();
    },
    becomes: (isConnected: boolean) => vi.waitFor(() => expect(result.current.isConnected).toBe(isConnected)),
  };
}
const move = (isMoving: boolean) => act(() => useMoving.setState({ isBusy: isMoving, isMoving }));
const signOut = () => act(() => void useUserStore.getState().clearUser());

beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  useRobotStore.setState({ wsUrl: `ws://localhost:${robot.port}` });
  useUserStore.setState({ token: "t1" });
  onMessage.mockClear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  act(() => link.disconnect());
  robot.stop();
  route.segments = [];
});

test("a link that the user has ended opens again on the home screen", async () => {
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

test("if the link is lost, the connection screen neither reconnects nor warns, and the editor does not warn; the home screen does both", async () => {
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
  goTo("(creation)/choreograph");
  expect(toasts()).toEqual([]);
  goTo(hub);
  await vi.waitFor(() => expect(toasts()).toHaveLength(1));
  goTo(joining);
  expect(toasts()).toEqual([]);
  robot.comeBack();
  await pause(1_200);
  expect(robot.listenerCount()).toBe(0);
});

test("a change between the fleet's screens does not end a link that was opened there", async () => {
  const { screen, goTo, becomes } = start("(swarm)/swarmRunning");
  await pause(100);
  expect(screen.current.isConnected).toBe(false);
  act(() => screen.current.connect());
  await becomes(true);
  goTo("(swarm)/swarmTaskList");
  expect(screen.current.isConnected).toBe(true);
});

test("the link ends on the fleet's screens, but not while the robot may be moving", async () => {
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

test("the link ends when the user signs out, even if it is lost just then, and opens only after a login", async () => {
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

test("a run that continues after the user has signed out keeps the link until its end", async () => {
  const { screen, becomes } = start(hub);
  await becomes(true);
  move(true);
  signOut();
  await pause(100);
  expect(screen.current.isConnected).toBe(true);
  move(false);
  await becomes(false);
});

test("the app's traffic stays on the robot's Wi-Fi from before the first attempt until the app gives the robot up", async () => {
  const steps: string[] = [];
  vi.spyOn(phoneWifi, "keepOnWifi").mockImplementation(async () => void steps.push("hold"));
  vi.spyOn(phoneWifi, "release").mockImplementation(() => void steps.push("let go"));
  const stop = link.subscribeOpen(() => steps.push("linked"));
  const { screen, becomes } = start(hub);
  await becomes(true);
  act(() => robot.drop());
  await becomes(false);
  await becomes(true);
  act(() => screen.current.disconnect());
  expect(steps).toEqual(["hold", "linked", "hold", "linked", "let go"]);
  stop();
});

test("leaving the fleet's screens, also with the back button, gives the tablet its internet back", () => {
  const letGo = vi.spyOn(phoneWifi, "release");
  const { goTo } = start("(swarm)/swarmTaskList");
  goTo("(swarm)/executeDevice");
  expect(letGo).not.toHaveBeenCalledWith("fleet");
  goTo(hub);
  expect(letGo).toHaveBeenCalledWith("fleet");
});
