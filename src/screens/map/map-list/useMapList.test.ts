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

test.each([0, 30, 100, 250])("if several maps are selected %d ms apart, the last one counts everywhere", async (ms) => {
  for (const name of ["Showroom", "Depot", museum]) {
    act(() => list.current.choose(name));
    await act(() => pause(ms));
  }
  await vi.waitFor(() => expect([...numbers(), robot.state.loaded_map_name]).toEqual([museum, 8, 3, museum]));
  await act(() => pause(600));
  expect([...numbers(), robot.state.loaded_map_name]).toEqual([museum, 8, 3, museum]);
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
    onCancelled: nothing,
  });
  onTestFinished(() => forgetMission("route"));
  act(() => list.current.manage("/(map)/StationList"));
  await act(() => pause(500));
  expect([told(), router.push.mock.calls]).toEqual([[], []]);
});

test("selecting a map does not disturb a robot that makes another one", async () => {
  robot.change({ loaded_map_name: "", isMapping: true });
  act(() => list.current.choose("Depot"));
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  await act(() => pause(300));
  expect(told()).toEqual(["system_status"]);
});

test("the map that the user was asked about is deleted; a map that no longer exists is not selected any more", async () => {
  act(() => list.current.choose("Depot"));
  await vi.waitFor(() => expect(robot.state.loaded_map_name).toBe("Depot"));
  act(() => void list.current.remove());
  // The map is gone before the user confirms.
  const depot = robot.maps.get("Depot")!;
  robot.maps.delete("Depot");
  robot.drop();
  await waitForReport();
  await vi.waitFor(() => expect([list.current.maps.length, list.current.selected]).toEqual([5, ""]));
  act(() => list.current.confirmDialog!.props.onConfirm());
  await vi.waitFor(() => expect(told()).toContain("delete_map Depot"));
  expect(robot.maps.has(museum)).toBe(true);
  robot.maps.set("Depot", depot);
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

test("a deleted map leaves the list even if another one is deleted before the robot has answered", async () => {
  const deleteMap = ({ map_name }: Record<string, unknown>) => ({
    result: map_name === museum && robot.maps.delete(museum) ? "success" : "fail",
  });
  robot.answer("request_delete_map", deleteMap, { delayMs: 200 });
  for (const name of [museum, "Depot"]) {
    act(() => list.current.choose(name));
    act(() => void list.current.remove());
    await act(async () => list.current.confirmDialog!.props.onConfirm());
  }
  await vi.waitFor(() => expect(list.current.maps).not.toContain(museum));
  robot.recover("request_delete_map");
});
