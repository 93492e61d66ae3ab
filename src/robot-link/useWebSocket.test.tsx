import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useErrorToasts } from "@/core/overlays/errorToasts";

import { type SimulatedRobot, startRobot } from "../../simulator/robot/robot";
import { route } from "../../vitest.router";
import { link } from "./link";
import { useRobotStore } from "./useRobotStore";
import { useWebSocket } from "./useWebSocket";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  useRobotStore.setState({ wsUrl: `ws://localhost:${robot.port}` });
});
afterEach(() => {
  act(() => link.destroy());
  robot.stop();
});
const becomes = (screen: { current: { isConnected: boolean } }, isConnected: boolean) =>
  vi.waitFor(() => expect(screen.current.isConnected).toBe(isConnected), { timeout: 3_000 });
const toasts = () => useErrorToasts.getState().toasts;

test("a screen opens the link, a watcher only follows it; both hear of it again after it was ended", async () => {
  const onOpen = vi.fn();
  const onMessage = vi.fn();
  const { result: watcher } = renderHook(() => useWebSocket({ onOpen, onMessage }));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(watcher.current.isConnected).toBe(false);

  const { result: screen, unmount } = renderHook(() => useWebSocket());
  await becomes(watcher, true);
  act(() => screen.current.destroy());
  expect(watcher.current.isConnected).toBe(false);
  act(() => screen.current.connect());
  await becomes(watcher, true);
  expect(onOpen).toHaveBeenCalledTimes(2);
  await vi.waitFor(() => expect(onMessage).toHaveBeenCalled());

  unmount();
  expect(link.getIsConnected()).toBe(true);
});

test("a screen that talks to several robots leaves the link alone until it asks for it", async () => {
  route.segments = ["(swarm)", "swarmRunning"];
  const { result: screen } = renderHook(() => useWebSocket());
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(screen.current.isConnected).toBe(false);
  act(() => screen.current.connect());
  await becomes(screen, true);
  route.segments = [];
});

test("the silence of an attempt lasts until a screen connects; a watcher does not break it", async () => {
  const { result: start } = renderHook(() => useWebSocket({ silent: true }));
  renderHook(() => useWebSocket());
  act(() => start.current.connect());
  await becomes(start, true);
  act(() => robot.drop());
  await becomes(start, false);
  expect(toasts()).toEqual([]);
  await becomes(start, true);

  renderHook(() => useWebSocket());
  await new Promise((resolve) => setTimeout(resolve, 50));
  act(() => robot.drop());
  await vi.waitFor(() => expect(toasts()).toHaveLength(1));
});
