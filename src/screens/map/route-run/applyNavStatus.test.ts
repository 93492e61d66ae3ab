import { expect, test } from "vitest";

import { applyNavStatus } from "./applyNavStatus";
import { progressOf } from "./progress";
import { type RouteRunState, routeRunStoreOf } from "./routeRunStore";

const goals = ["A", "B", "C", "D"].map((name, id) => ({ id, name }));

/**
 * The returned function reports the passed guide points, and returns the next guide point and the stage of the tour.
 */
function tourIn(state: Partial<RouteRunState>) {
  const run = routeRunStoreOf("Tour", JSON.stringify(state));
  run.set({ goals, ...state });
  return (...passed: number[]) => {
    applyNavStatus(run, { process_status: 4, loaded_task_name: "Tour", passed });
    return [progressOf(run.now().passed, goals).current?.name, run.now().stage];
  };
}

test("the guide points of the previous tour do not count for the next one, however long the robot reports them", () => {
  const next = tourIn({ stage: "running", stalePassed: "[0,1,2,3]" });
  expect([next(0, 1, 2, 3), next(0, 1, 2, 3), next(), next(0)]).toEqual([
    ["A", "running"],
    ["A", "running"],
    ["A", "running"],
    ["B", "running"],
  ]);
  expect(next(0, 1, 2, 3)).toEqual([undefined, "finished"]);
});

test("only a tour that is under way can finish", () => {
  expect(tourIn({ stage: "ready" })(0, 1, 2, 3)).toEqual([undefined, "ready"]);
  expect(tourIn({ stage: "paused" })(0, 1)).toEqual(["C", "paused"]);
});
