import { act, renderHook } from "@testing-library/react";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";

import { router } from "../../../../vitest.router";
import { useSelectRoute } from "./useSelectRoute";

const museum = "City Museum, floor 1";
const { robot, told, stop }: Simulated = await startSimulated();
const usual = structuredClone(robot.state);
afterAll(() => stop());

let dialog: { readonly current: ReturnType<typeof useSelectRoute> };
async function choose(map: string, fields: Partial<typeof usual> = {}) {
  robot.change({ ...usual, loadMapMs: 200, loadRouteMs: 200, ...fields });
  dialog = renderHook(() => useSelectRoute(true, () => {})).result;
  await vi.waitFor(() => expect(dialog.current.maps).toHaveLength(6));
  told();
  act(() => dialog.current.choose(map));
  await vi.waitFor(() => expect(dialog.current.routes.length).toBeGreaterThan(0));
}
const isOpened = () => vi.waitFor(() => expect(router.push).toHaveBeenCalledOnce());
beforeEach(() => {
  robot.recover("request_active_map");
  router.push.mockClear();
});

test("a map is loaded before its routes are shown, and a route opens under its exact name", async () => {
  await choose("Showroom");
  expect(told()).toEqual(["system_status", "stop_navi", "active_map Showroom", "get_all_task_detail"]);
  act(() => dialog.current.select("50% #1/a"));
  await isOpened();
  expect(router.push).toHaveBeenCalledWith({
    pathname: "/(map)/RouteRun",
    params: { id: "50%25%20%231%2Fa", mapId: "Showroom" },
  });
});

test.each([
  ["is replaced by the selected one", "Ground floor", ["load_task Short visit"]],
  ["stays if it is the selected one", "Short visit", []],
])("the route that the robot has loaded %s", async (_, loaded_task_name, commands) => {
  await choose(museum, { loaded_task_name });
  told();
  act(() => dialog.current.select("Short visit"));
  await isOpened();
  expect(told()).toEqual(commands);
});

test("if the robot reports a refusal as a success, there are no routes, and the dialog does not stay busy", async () => {
  await choose(museum);
  robot.answer("request_active_map", { result: "success", code: 70001 });
  act(() => dialog.current.choose("Showroom"));
  await vi.waitFor(() => expect(told()).toContain("active_map Showroom"));
  await vi.waitFor(() => expect(dialog.current.isBusy).toBe(false));
  await act(() => pause(200));
  expect([dialog.current.isBusy, dialog.current.routes, told()]).toEqual([false, [], []]);
});
