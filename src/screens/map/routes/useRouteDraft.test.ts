import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";

import { routeTask, type RobotTask, stationTask, tasksOf } from "../tasks/robotTask";
import { useRouteDraft } from "./useRouteDraft";

const station = (name: string) =>
  stationTask({ name, emotion: "", action: "", vipCheck: "", broadcast: "" }, { x: 1, y: 2 }, 0).task_data;
const stations = tasksOf(["A", "B", "C", "D"].map(station));
const withRoute = [...stations, ...tasksOf([routeTask("Tour", ["C", "A"], stations)!.task_data])];

const draft = (tasks?: RobotTask[], edited?: string) => {
  const { result, rerender } = renderHook((props) => useRouteDraft(props.tasks, props.edited), {
    initialProps: { tasks, edited },
  });
  return {
    names: () => result.current.route.map(({ name }) => name).join(""),
    free: () => `${result.current.free}/${result.current.available.length}`,
    point: (name: string) => result.current.available.find((each) => each.name === name)!,
    do: (work: (now: typeof result.current) => void) => act(() => work(result.current)),
    hear: (next: RobotTask[]) => rerender({ tasks: next, edited }),
  };
};

test("a point can be added only once, and removed again; the free points are counted", () => {
  const route = draft(stations);
  for (const name of "ABBC") route.do(({ add }) => add(route.point(name)));
  expect([route.names(), route.free()]).toEqual(["ABC", "1/4"]);
  route.do((now) => now.remove(now.route[1]!));
  expect([route.names(), route.free()]).toEqual(["AC", "2/4"]);
});

test("a stored route is read only once: later reports do not undo the user's changes", () => {
  const route = draft(undefined, "Tour");
  route.hear(withRoute);
  expect([route.names(), route.free()]).toEqual(["CA", "2/4"]);
  route.do(({ add }) => add(route.point("D")));
  route.hear([...withRoute].slice(1));
  // The deleted point A stays in the route until it is saved, but is not counted.
  expect([route.names(), route.free()]).toEqual(["CAD", "1/3"]);
});
