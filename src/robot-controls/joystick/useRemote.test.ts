import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";

import { useRemote } from "./useRemote";

beforeEach(() => toastApi.close());

test.each([
  ["Walk", true, 0, undefined],
  ["LieDown", false, 1, undefined],
  ["StandUp", false, 0, "Please switch the robot to walk mode first"],
  ["", false, 0, "Please switch the robot to walk mode first"],
])("of a robot in state %j the remote opens: %s", async (state, isOpen, offers, toast) => {
  useRobotStore.setState(({ robot }) => ({ robot: { ...robot, robotStatus: state } }));
  const onStandUp = vi.fn();
  const { result } = renderHook(() => useRemote(onStandUp));
  await act(async () => result.current.open());
  expect(result.current.isOpen).toBe(isOpen);
  expect(onStandUp).toHaveBeenCalledTimes(offers);
  expect(useToastStore.getState().toast?.title).toBe(toast);
});
