import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useRobotStore } from "../useRobotStore";
import { hidesLostLink } from "./hidesLostLink";
import { useLostLink } from "./useLostLink";

const { getState } = useRobotStore;
const events = {
  open: () => getState().setIsConnected(true),
  drop: () => getState().setIsConnected(false),
  goodbye: () => getState().setIsConnected(false, true),
  "end by the app": () => getState().resetRobot(),
  "another robot": () => {
    getState().setReconnectRequiresManualConnect(true);
    getState().setIsConnected(false);
  },
  "10 s": () => vi.advanceTimersByTime(10_000),
  "5 s": () => vi.advanceTimersByTime(5_000),
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  useRobotStore.setState(useRobotStore.getInitialState(), true);
});

test.each<[(keyof typeof events)[], number | undefined]>([
  [["drop", "drop"], undefined],
  [["open"], undefined],
  [["open", "drop"], 15],
  [["open", "drop", "10 s", "drop"], 5],
  [["open", "drop", "10 s", "5 s", "drop", "5 s"], 0],
  [["open", "drop", "10 s", "open"], undefined],
  [["open", "drop", "10 s", "open", "drop"], 15],
  [["open", "drop", "10 s", "5 s", "open", "drop", "5 s"], 10],
  [["open", "goodbye"], 0],
  [["open", "drop", "goodbye", "drop"], 0],
  [["goodbye"], undefined],
  [["open", "end by the app", "drop"], undefined],
  [["open", "drop", "end by the app", "drop", "open", "drop"], 15],
  [["open", "another robot"], 0],
  [["open", "another robot", "end by the app"], undefined],
])("%s: %s seconds left", (happened, secondsLeft) => {
  const { result } = renderHook(useLostLink);
  for (const event of happened) act(() => void events[event]());
  expect(result.current).toBe(secondsLeft);
});

test.each([
  ["(home)/home", false, false],
  ["(device)", true, true],
  ["(device)/robotConnection", false, true],
  ["(profile)/AccountSecurity", true, true],
  ["(profile)/DeviceManage", false, true],
  ["(profile)/DeviceManage", true, false],
])("on the screen %s, if another robot has answered (%s), a lost link is hidden: %s", (route, isRefused, isHidden) => {
  expect(hidesLostLink(route, isRefused)).toBe(isHidden);
});
