import { expect, test } from "vitest";

import { readStation, routeTask, stationTask, type StationFormValues, tasksOf } from "./robotTask";

const empty: StationFormValues = { name: "Desk", emotion: "", action: "", vipCheck: "", broadcast: "" };
const full: StationFormValues = {
  name: "Desk",
  emotion: "smile",
  action: "bow",
  vipCheck: "enable",
  broadcast: "Welcome!",
};
const place = { x: 1.5, y: -2 };
const saved = (values: StationFormValues, angle = 90) => tasksOf([stationTask(values, place, angle).task_data])[0]!;
const actionsOf = (values: StationFormValues) =>
  (saved(values).goals[0]!.action as { actions: { name: string; uuid: string; param: object }[] }).actions;

test("the actions of a guide point are in the robot's order, each with its own id", () => {
  const actions = actionsOf(full);
  expect(actions.map(({ name, param }) => [name, param])).toEqual([
    ["set_expression", { expression: "smile" }],
    ["tts", { content: "Welcome!", block: "是" }],
    ["bow", {}],
    ["vip_recognition_control", { enable: "true" }],
    ["go_next", {}],
  ]);
  expect(new Set(actions.map(({ uuid }) => uuid)).size).toBe(5);
  expect(actionsOf(empty).map(({ name }) => name)).toEqual(["go_next"]);
});

test.each([full, empty, { ...full, vipCheck: "disable" as const, action: "" }])(
  "a saved guide point can be read back: %o",
  (values) => {
    expect(readStation(saved(values, 90))).toMatchObject({ values, point: place, angle: 90 });
  },
);

test("a motion that the form does not offer is shown, but not saved", () => {
  const actions = [{ name: "go_next" }, { name: "moon_walk" }];
  const task = { description: { task_name: "Desk", task_description: "waypoint" }, goals: [{ action: { actions } }] };
  const { values } = readStation(tasksOf([task])[0]!);
  expect(values.action).toBe("moon_walk");
  expect(actionsOf(values).map(({ name }) => name)).toEqual(["go_next"]);
});

test("a route copies its guide points in the order of the visit, except those that were deleted", () => {
  const list = ["A", "B", "C"].map((name, i) => saved({ ...empty, name }, i));
  const goals = (tasks: typeof list) => routeTask("Tour", ["C", "A", "B"], tasks)?.task_data.goals;
  const namesOf = (tasks: typeof list) => goals(tasks)?.map(({ id, name }) => [id, name]);
  expect(namesOf(list)).toEqual([
    [0, "C"],
    [1, "A"],
    [2, "B"],
  ]);
  expect(namesOf(list.slice(1))).toEqual([
    [0, "C"],
    [1, "B"],
  ]);
  expect(Object.keys(goals(list)![0]!)[0]).toBe("description");
  expect(routeTask("Tour", ["D"], list)).toBeUndefined();
});

test("invalid entries of a list are skipped", () => {
  const task = (task_name: unknown, task_description: unknown, goals?: unknown) => ({
    description: { task_name, task_description },
    goals,
  });
  const list = [null, "x", {}, task("A", "waypoint"), task({}, "route", [1, { id: 4 }]), task("B", "dock")];
  expect(tasksOf(list).map(({ name, kind, goals }) => [name, kind, goals.length])).toEqual([
    ["A", "waypoint", 0],
    ["", "route", 1],
  ]);
  expect(tasksOf({})).toEqual([]);
  expect(readStation(tasksOf(list)[0]!).point).toBeUndefined();
});
