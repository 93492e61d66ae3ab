import { afterEach, expect, test } from "vitest";

import { useRobotStore } from "@/robot-link";
import { canEndLink } from "@/robot-link/linkEnd";
import type { Robot } from "@/robot-link/useRobotStore";

import "../activity/takeRobot";
import { setIsCopyingPeople } from "./copyingPeople";

const { getState, setState, getInitialState } = useRobotStore;
afterEach(() => {
  setIsCopyingPeople(false);
  getState().resetRobot();
  setState(getInitialState(), true);
});

const running = { controllerSequenceState: "running" };
test.each<[string, Partial<Robot>, boolean]>([
  ["stands", { robotStatus: "Walk" }, true],
  ["dances, even if the app has not started that", { robotStatus: "Menu", ...running }, false],
  ["gets up", { robotStatus: "StandUp" }, false],
  ["is being calibrated", { robotStatus: "Calibration" }, false],
  ["lies stopped, and still reports its dance", { robotStatus: "Damped", ...running }, true],
])("the user can end the link only while the robot is not moving: one that %s", (_, told, isFree) => {
  getState().setIsConnected(true);
  getState().report(told);
  expect(canEndLink()).toBe(isFree);
});

test("copying people does not keep the user from ending the link", () => {
  getState().setIsConnected(true);
  getState().report({ accid: "HU_Q73_01_001", robotStatus: "Walk" });
  setIsCopyingPeople(true);
  expect(canEndLink()).toBe(true);
});
