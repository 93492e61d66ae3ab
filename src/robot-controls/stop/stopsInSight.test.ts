import { afterEach, expect, test } from "vitest";

import { useRobotStore } from "@/robot-link";
import { isLinkFree } from "@/robot-link/linkEnd";
import type { Robot } from "@/robot-link/useRobotStore";

import "../hand/takeRobot";
import { heedImitation } from "./heedImitation";

const { getState, setState, getInitialState } = useRobotStore;
afterEach(() => {
  heedImitation(false);
  setState(getInitialState(), true);
});

const running = { controllerSequenceState: "running" };
test.each<[string, Partial<Robot>, boolean]>([
  ["stands", { robotStatus: "Walk" }, true],
  ["dances, whoever has started that", { robotStatus: "Menu", ...running }, false],
  ["gets up", { robotStatus: "StandUp" }, false],
  ["is being calibrated", { robotStatus: "Calibration" }, false],
  ["lies stopped, and still reports its dance", { robotStatus: "Damped", ...running }, true],
])(
  "nobody ends the link of a robot that moves, and nobody is kept from it for ever: one that %s",
  (_, told, isFree) => {
    getState().setIsConnected(true);
    getState().report(told);
    expect(isLinkFree()).toBe(isFree);
  },
);

test("whoever lets the robot copy people need not wait for the end of that", () => {
  getState().setIsConnected(true);
  getState().report({ accid: "HU_Q73_01_001", robotStatus: "Walk" });
  heedImitation(true);
  expect(isLinkFree()).toBe(true);
});
