import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { useSavedTasks } from "./useSavedTasks";

const STATE = "request_workflow_state";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});
const connect = async () => {
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().accid).toBe(robot.state.accid));
};

function open() {
  const onFailure = vi.fn();
  const { result } = renderHook(() => useSavedTasks({ onFailure }));
  return { onFailure, result, names: () => result.current.tasks?.map(({ name }) => name) };
}

test("enabled tasks come first, and no list is shown until the connected robot has sent its own", async () => {
  await connect();
  const { result, names } = open();
  const all = ["Welcome the guests", "Evening round through the showroom", "Morning exercise"];
  await vi.waitFor(() => expect(names()?.slice(0, 3)).toEqual(all));

  act(() => link.disconnect());
  robot.change({ accid: "HU_Q73_01_777" });
  robot.answer(STATE, undefined);
  await connect();
  await vi.waitFor(() => expect(result.current).toMatchObject({ tasks: undefined, isLoading: true }));
  robot.answer(STATE, { result: "success", tasks: [{ name: "Hers" }] });
  act(result.current.reload);
  await vi.waitFor(() => expect(names()).toEqual(["Hers"]));
});

test("without a link, no list is shown; it is loaded when the link is up", async () => {
  const { onFailure, result, names } = open();
  expect(result.current).toMatchObject({ tasks: undefined, isLoading: false });
  await connect();
  await vi.waitFor(() => expect(names()).toContain("New Year"));
  expect(onFailure).not.toHaveBeenCalled();
});

test("if the list can't be loaded again, the previous one stays", async () => {
  await connect();
  const { onFailure, result, names } = open();
  await vi.waitFor(() => expect(names()).toContain("New Year"));
  robot.answer(STATE, { result: "fail" });
  act(result.current.reload);
  await vi.waitFor(() => expect(onFailure).toHaveBeenCalled());
  expect(names()).toContain("New Year");
});
