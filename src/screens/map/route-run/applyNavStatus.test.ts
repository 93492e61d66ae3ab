import { expect, test } from "vitest";

import { useRobotStore } from "@/robot-link";

import { applyNavStatus } from "./applyNavStatus";
import { progressOf } from "./progress";
import { createRouteRunStore, type RouteRunState } from "./routeRunStore";

const goals = ["A", "B", "C", "D"].map((name, id) => ({ id, name }));

/** Returns a function that reports which guide points the robot has passed, and returns the next one. */
function tourIn(state: Partial<RouteRunState>) {
  const run = createRouteRunStore();
  run.set({ goals, ...state });
  return (at: "walking" | "standing", ...passed: number[]) => {
    applyNavStatus(run, "Tour", { process_status: at === "walking" ? 4 : 3, loaded_task_name: "", passed });
    return progressOf(run.now().passed, goals).current?.name;
  };
}

test("the guide points of a stopped tour are not taken for those of the next one, however long the robot reports them", () => {
  const next = tourIn({ stage: "starting" });
  expect([
    next("standing", 0, 1),
    next("walking", 0, 1),
    next("walking"),
    next("walking", 0),
    next("walking", 0, 1),
  ]).toEqual(["A", "A", "A", "B", "C"]);
  expect(tourIn({ stage: "ready" })("standing", 0, 1)).toBe("A");
});

test("if another tablet has started the tour, or the tour continues after a stop, the reported guide points count at once", () => {
  expect(tourIn({})("walking", 0, 1)).toBe("C");
  const next = tourIn({ stage: "ending", reports: 2 });
  expect([next("walking", 0, 1), next("walking", 0, 1)]).toEqual(["A", "C"]);
});

test.each([
  ["Walk", "running"],
  ["LowPower", "ready"],
])("after another tablet has ended the tour of a robot in the state %s, the tour is %s", (robotStatus, stage) => {
  useRobotStore.getState().report({ robotStatus });
  const run = createRouteRunStore();
  run.set({ goals, stage: "running" });
  applyNavStatus(run, "Tour", { process_status: 3, loaded_task_name: "Tour", passed: [0] });
  expect(run.now().stage).toBe(stage);
});
