import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { waitForReport } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { forgetMission, trackMission } from "@/robot-controls/activity/missions";
import { robotNow } from "@/robot-link";

import { router } from "../../../../vitest.router";
import { useMapList } from "./useMapList";

const museum = "City Museum, floor 1";
const { robot, told, stop }: Simulated = await startSimulated();
const usual = structuredClone(robot.state);
afterAll(() => stop());

let list: { readonly current: ReturnType<typeof useMapList> };
beforeEach(async () => {
  robot.recover("request_active_map");
  robot.change({ ...usual, loadMapMs: 200 });
  router.push.mockClear();
  list = renderHook(() => useMapList()).result;
  await vi.waitFor(() => expect(list.current.maps).toHaveLength(6));
  told();
});
const numbers = () => [list.current.selected, list.current.stationCount, list.current.routeCount];

test("the robot stops its navigation and loads the selected map before the app reads its guide points", async () => {
  robot.manner("request_stop_navi", { title: "response_canncel_navi" });
  robot.change({ loaded_task_name: "Short visit", isNavigating: true });
  act(() => list.current.choose("Showroom"));
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 10, 2]));
  expect(told()).toEqual(["system_status", "stop_navi", "active_map Showroom", "get_all_task_detail"]);
  act(() => list.current.choose("Showroom"));
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 10, 2]));
  expect(told()).toEqual(["system_status", "get_all_task_detail"]);
  robot.recover("request_stop_navi");
});

test("guide points and routes that were changed on another screen are counted again", async () => {
  act(() => list.current.choose("Showroom"));
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 10, 2]));
  const { tasks } = robot.maps.get("Showroom")!;
  const removed = tasks.splice(0, 1);
  onTestFinished(() => void tasks.unshift(...removed));
  robot.drop();
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 9, 2]));
});

test("if the robot uses another map when the user comes back, it keeps that map", async () => {
  act(() => list.current.choose("Showroom"));
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 10, 2]));
  robot.change({ loaded_map_name: "Depot" });
  robot.drop();
  await waitForReport();
  await act(() => pause(500));
  expect([robot.state.loaded_map_name, ...numbers()]).toEqual(["Depot", "Showroom", 10, 2]);
});

test("after the shown map was deleted, no map is selected", async () => {
  const depot = robot.maps.get("Depot")!;
  onTestFinished(() => void robot.maps.set("Depot", depot));
  act(() => list.current.choose("Depot"));
  await vi.waitFor(() => expect(robot.state.loaded_map_name).toBe("Depot"));
  act(() => void list.current.remove());
  await act(async () => list.current.confirmDialog!.props.onConfirm());
  await vi.waitFor(() => expect(list.current.maps).toHaveLength(5));
  expect([...numbers(), list.current.shown]).toEqual(["", 0, 0, museum]);
});

test("the lists of guide points and routes open only after the shown map was loaded", async () => {
  robot.change({ loaded_map_name: "Depot" });
  act(() => list.current.manage("/(map)/StationList"));
  expect(router.push).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(router.push).toHaveBeenCalled());
  expect(robot.state.loaded_map_name).toBe(museum);

  router.push.mockClear();
  robot.answer("request_stop_navi", { result: "fail" });
  robot.change({ loaded_map_name: "Depot" });
  act(() => list.current.manage("/(map)/RouteList"));
  await act(() => pause(500));
  expect(router.push).not.toHaveBeenCalled();
  robot.recover("request_stop_navi");
});

test("a look at the guide points of a map that the user has not selected does not end a tour", async () => {
  robot.change({ loaded_map_name: "Depot" });
  const [readStage, nothing] = [async () => "running" as const, () => {}];
  trackMission({
    kind: "route",
    stage: "running",
    readStage,
    pollMs: 1_000,
    cancelOnRobot: nothing,
  });
  onTestFinished(() => forgetMission("route"));
  act(() => list.current.manage("/(map)/StationList"));
  await act(() => pause(500));
  expect([told(), router.push.mock.calls]).toEqual([[], []]);
});

test("while the robot is making a map, it is not told to load another one", async () => {
  robot.change({ loaded_map_name: "", isMapping: true });
  act(() => list.current.choose("Depot"));
  await act(() => pause(500));
  expect(told()).toEqual(["system_status"]);
});

test("the overlay disappears if the link is lost, and the selected map is loaded once the link is back", async () => {
  robot.answer("request_active_map", undefined);
  act(() => list.current.choose("Depot"));
  await vi.waitFor(() => expect(list.current.isActivating).toBe(true));
  robot.drop();
  await vi.waitFor(() => expect(list.current.isActivating).toBe(false));
  robot.recover("request_active_map");
  await waitForReport();
  await vi.waitFor(() => expect(robot.state.loaded_map_name).toBe("Depot"));

  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  act(() => list.current.choose("Showroom"));
  robot.comeBack();
  await vi.waitFor(() => expect(numbers()).toEqual(["Showroom", 10, 2]));
});
