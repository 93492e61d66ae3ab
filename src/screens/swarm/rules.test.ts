import { beforeEach, expect, test } from "vitest";

import { commonDances } from "./test-page/commonDances";
import { parseBatteryFromNotifyPayload, parseRobotStatusFromNotifyPayload } from "./fleet/readNotify";
import { dedupeLanDevicesByAccid } from "./fleet/useLanDeviceStore";
import { selectedAddresses, toggleRobot } from "./robots/useSelectedRobots";
import { nameErrorOf } from "./tasks/nameErrorOf";
import { useSwarmTaskStore } from "./tasks/useSwarmTaskStore";

const push = (hardware_id: string, key: string, value: unknown) => ({
  result: [{ hardware_id: "other" }, { hardware_id, values: [{ key, value }] }],
});

test.each([
  ["87", 87],
  ["87.5", 88],
  ["-3", 0],
  ["180", 100],
  ["", 0],
  [42, 42],
  ["abc", undefined],
  [undefined, undefined],
  [{}, undefined],
])("the battery level %j is read as %s", (value, level) => {
  expect(parseBatteryFromNotifyPayload(push("peripheral", "battery", value))).toBe(level);
});

test("the state of a robot must be a text", () => {
  expect(parseRobotStatusFromNotifyPayload(push("system_info", "robot_status", " Walk "))).toBe("Walk");
  for (const value of [" ", 7, null]) {
    expect(parseRobotStatusFromNotifyPayload(push("system_info", "robot_status", value))).toBeUndefined();
  }
  for (const data of [null, "text", {}, { result: {} }]) {
    expect(parseRobotStatusFromNotifyPayload(data)).toBeUndefined();
  }
});

test("a robot at two addresses is listed once", () => {
  const row = (ip: string, accid?: string) => ({ ip, accid, connected: true });
  const rows = [row("a", "X"), row("b", " X "), row("c"), row("d"), row(" ", "Y")];
  expect(dedupeLanDevicesByAccid(rows).map(({ ip }) => ip)).toEqual(["a", "c", "d"]);
});

test.each([
  [" ", "nameRequired"],
  ["Spring Gala", "namePattern"],
  ["Gala!", "namePattern"],
  [" Dance ", "nameDuplicate"],
  ["dance", undefined],
  ["春晚开场2027", undefined],
])("the error of the task name %j is %s", (name, error) => {
  expect(nameErrorOf(name, [{ id: "1", name: "Dance" }])).toBe(error && `swarm.taskModal.${error}`);
  expect(nameErrorOf("Dance", [{ id: "1", name: "Dance" }], "1")).toBeUndefined();
});

const fleet = Array.from({ length: 25 }, (_, i) => ({ ip: `ip${i}`, accid: `robot${i}` }));
const accids = fleet.map(({ accid }) => accid);
test("the task's own robots are selected, up to twenty, except those that the user has deselected", () => {
  const selected = selectedAddresses({ selected: ["ip24"], deselected: [] }, fleet, accids);
  expect(selected).toHaveLength(20);
  expect(selected[0]).toBe("ip24");
  expect(selectedAddresses({ selected: ["ip2", "ip0"], deselected: ["ip1"] }, fleet.slice(0, 3), accids)).toEqual([
    "ip2",
    "ip0",
  ]);
});

test("a robot that comes back does not replace one that was selected meanwhile", () => {
  const all = fleet.map(({ ip }) => ip).slice(0, 20);
  const others = fleet.slice(1);
  const chosen = toggleRobot(
    { selected: selectedAddresses({ selected: all, deselected: [] }, others, []), deselected: [] },
    "ip24",
  );
  expect(selectedAddresses(chosen, fleet, [])).toEqual([...all.slice(1), "ip24"]);
});

test("the dances that all robots know have the names that the first robot reports", () => {
  const dances = (...ids: number[]) => ids.map((id) => ({ id, name: `${ids[0]}-${id}`, rc_mapping: `dance${id}` }));
  expect(commonDances([[], dances(1, 2, 3), dances(2, 3, 4), undefined]).map(({ name }) => name)).toEqual([
    "1-2",
    "1-3",
  ]);
});

const work = { workId: "dance:a", workName: "A", workMapping: "a", workSource: "choreography" } as const;
beforeEach(() => useSwarmTaskStore.setState({ tasks: [] }));
test("no two tasks have the same name", () => {
  const { addTask, updateTask } = useSwarmTaskStore.getState();
  const first = addTask({ name: " One ", ...work });
  expect(addTask({ name: "One", ...work, workId: "other" })).toBe(first);
  const second = addTask({ name: "Two", ...work });
  expect(updateTask(second.id, { name: "One " })).toBe(false);
  expect(updateTask(second.id, { name: "Two " })).toBe(true);
  expect(updateTask("nobody", { devices: [] })).toBe(false);
  expect(useSwarmTaskStore.getState().tasks.map(({ name }) => name)).toEqual(["Two", "One"]);
});
