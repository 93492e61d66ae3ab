import { expect, test } from "vitest";

import { applyNavStatus } from "./applyNavStatus";
import { progressOf } from "./progress";
import { createRouteRunStore, type RouteRunState } from "./routeRunStore";

const goals = ["A", "B", "C", "D"].map((name, id) => ({ id, name }));

/** Where the robot is heading, once it has told what it has passed. */
function heading(state: Partial<RouteRunState>) {
  const run = createRouteRunStore();
  run.set({ goals, ...state });
  return (at: "walking" | "standing", ...passed: number[]) => {
    applyNavStatus(run, "Tour", { process_status: at === "walking" ? 4 : 3, loaded_task_name: "", passed });
    return progressOf(run.now().passed, goals).current?.name;
  };
}

test("how far a stopped tour has come, says nothing of the next one, however late the robot forgets it", () => {
  const next = heading({ stage: "running", hasStarted: false });
  expect([
    next("standing", 0, 1),
    next("walking", 0, 1),
    next("walking"),
    next("walking", 0),
    next("walking", 0, 1),
  ]).toEqual(["A", "A", "A", "B", "C"]);
  expect(heading({ stage: "ready" })("standing", 0, 1)).toBe("A");
});

test("a tour that was sent off by somebody else, or goes on after its stop, is told as the robot tells it", () => {
  expect(heading({})("walking", 0, 1)).toBe("C");
  const next = heading({ stage: "ready", isUnconfirmed: false, staleReports: 2 });
  expect([next("walking", 0, 1), next("walking", 0, 1)]).toEqual(["A", "C"]);
});
