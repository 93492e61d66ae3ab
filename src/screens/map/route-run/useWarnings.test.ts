import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { useErrorToasts } from "@/core/overlays/errorToasts";
import { useRobotStore } from "@/robot-link";

import { useWarnings } from "./useWarnings";

const shown = () =>
  useErrorToasts
    .getState()
    .toasts.map(({ iconColor }) => iconColor)
    .join();
const report = (battery: string) => {
  act(() => useRobotStore.getState().report({ battery }));
  return shown();
};

test("the user is warned once at 20 % and once at 10 %; an unknown battery level changes nothing", () => {
  const { unmount } = renderHook(() => useWarnings(false));
  const levels = ["15", "9", "12", "25", "20", "21", "10", ""];
  expect(levels.map(report)).toEqual([
    "batteryYellow",
    "batteryRed",
    "batteryYellow",
    "",
    "batteryYellow",
    "",
    "batteryRed",
    "batteryRed",
  ]);
  act(() => useErrorToasts.getState().toasts[0]!.onClose!());
  expect(["", "8", "12", "7"].map(report)).toEqual(["", "", "batteryYellow", "batteryRed"]);
  unmount();
  expect(shown()).toBe("");
});
