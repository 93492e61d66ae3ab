import { act, cleanup, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { useTaskContent } from "./useTaskContent";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.change({ tempo: 20 });
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(() => {
  cleanup();
  link.disconnect();
  robot.stop();
});
const toast = (text: RegExp) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toMatch(text));

test("if another tablet has changed a task, the user sees the new one before its trigger is enabled", async () => {
  const { result } = renderHook(() => useTaskContent("New Year"));
  await vi.waitFor(() => expect(result.current.selected?.name).toBe("New Year"));
  const task = robot.tasks.get("New Year")!;
  task.modified += 60;
  act(() => void result.current.toggle());
  await toast(/has changed this/);
  await vi.waitFor(() => expect(result.current.selected!.modified).toBe(task.modified * 1_000));
  expect(task.active).toBe(false);
  act(() => void result.current.toggle());
  await toast(/enabled/);
  expect(task.active).toBe(true);
});

test("if another tablet has changed a task, the user sees the new one before the robot runs it", async () => {
  const { result } = renderHook(() => useTaskContent());
  const steps = () => result.current.workflow.branches.flatMap(({ actions }) => actions).length;
  await vi.waitFor(() => expect(steps()).toBeGreaterThan(0));
  const before = steps();
  const run = async () => {
    act(() => void result.current.askToRun());
    await vi.waitFor(() => expect(result.current.confirmDialog).toBeTruthy());
    act(() => result.current.confirmDialog!.props.onConfirm());
  };
  const runs = () => robot.received.filter(({ title }) => title === "request_workflow_task_run").length;

  const { nodes, edges } = robot.tasks.get(result.current.selected!.name)!.workflow;
  const last = nodes.at(-1);
  nodes.push({ ...last, id: "new" });
  edges.push({ source: last.id, target: "new", kind: "flow" });
  await run();
  await toast(/has changed/);
  await vi.waitFor(() => expect(steps()).toBe(before + 1));
  expect(runs()).toBe(0);
  await run();
  await toast(/Task (triggered|completed)/);
  expect(runs()).toBe(1);
});
