import { renderHook } from "@testing-library/react";
import { afterAll, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";

import { route } from "../../../../vitest.router";
import { useTasks } from "./useTasks";

const { robot, told, stop }: Simulated = await startSimulated();
afterAll(() => stop());

test("if another tablet has loaded another map, the list keeps the guide points of its own map", async () => {
  route.params = { mapId: "City Museum, floor 1" };
  const { result } = renderHook(() => useTasks());
  const names = () => result.current.tasks?.map(({ name }) => name);
  await vi.waitFor(() => expect(names()).toContain("Foyer"));
  robot.change({ loaded_map_name: "Depot" });
  told();
  result.current.read();
  await vi.waitFor(() => expect(told()).toContain("system_status"));
  await vi.waitFor(() => expect(result.current.isReading).toBe(false));
  expect(names()).toContain("Foyer");
});
