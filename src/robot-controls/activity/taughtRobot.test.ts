import { expect, test } from "vitest";

import { useRobotStore } from "@/robot-link";

import { adoptTeaching, isTaughtElsewhere, isTeachingHere } from "./taughtRobot";

test("the app knows which teaching is its own, until the robot reports that it has left the mode", () => {
  const { setIsConnected, report } = useRobotStore.getState();
  const teachings = () => [isTeachingHere(), isTaughtElsewhere()];
  setIsConnected(true);
  report({ accid: "HU_Q73_01_007", robotStatus: "Teaching", hasReported: true });
  expect(teachings()).toEqual([false, true]);
  adoptTeaching();
  expect(teachings()).toEqual([true, false]);
  report({ robotStatus: "Walk" });
  report({ robotStatus: "Teaching" });
  expect(teachings()).toEqual([false, true]);
});
