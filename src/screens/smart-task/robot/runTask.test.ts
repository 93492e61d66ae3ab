import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { toastNow } from "@/content/run/simulated";
import { createFlow, pause } from "@/core/flow";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { endPreparingJob, takeRobot } from "@/robot-controls/activity/takeRobot";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { speedUpTime } from "../../../../vitest.speedUpTime";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { actionCard } from "../model/actions";
import { followTask, runTask, tryDraft } from "./runTask";
import { useCurrentRun, useTaskRun } from "./useTaskRun";

speedUpTime();

const task = "Welcome the guests";
let robot: SimulatedRobot;
const titles = () => robot.received.map(({ title }) => title);

beforeEach(async () => {
  await i18n.changeLanguage("en");
  useToastStore.setState({ toast: undefined });
  useWorkflowStore.getState().discard();
  robot = await startRobot("localhost", 0);
  robot.change({ tempo: 20, postureMs: 50 });
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(async () => {
  endPreparingJob();
  link.disconnect();
  robot.stop();
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined());
});

test("a robot in another mode first switches to walking; then the app follows each action to the end", async () => {
  robot.change({ robot_status: "IkStand" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("IkStand"));
  const nodes = new Set<string | undefined>();
  const end = useTaskRun.subscribe(({ run }) => nodes.add(run?.node));
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"));
  end();
  expect(titles().filter((title) => !title.includes("state"))).toEqual([
    "request_workflow_task_load",
    "request_set_walk_mode",
    "request_workflow_task_run",
  ]);
  expect([...nodes]).toContain(`${task}-2`);
});

test("a saved task runs without internet, even one with a choreography", async () => {
  useUserStore.getState().setUser(testUser);
  const internet = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  onTestFinished(() => internet.mockRestore());
  const dance = { type: "choreography_run", params: { source_material: { actionNames: ["bow"], audio: [] } } };
  robot.tasks.get(task)!.workflow.nodes.push({ id: "dance", ...dance });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"));
});

const ways = {
  "a stop": stopRobot,
  "leaving the tab": endPreparingJob,
  "a robot that goes limp": () => robot.change({ robot_status: "Damped" }),
};
test.each<[keyof typeof ways, string]>([
  ["a stop", "request_workflow_task_load"],
  ["a stop", "request_set_walk_mode"],
  ["a stop", "request_workflow_task_run"],
  ["leaving the tab", "request_workflow_task_load"],
  ["leaving the tab", "request_set_walk_mode"],
  ["leaving the tab", "request_workflow_task_run"],
  ["a robot that goes limp", "request_workflow_task_load"],
  ["a robot that goes limp", "request_set_walk_mode"],
])("after %s during %s, the task does not run and the robot does not move", async (way, title) => {
  robot.change({ robot_status: "IkStand" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("IkStand"));
  robot.manner(title, { delayMs: 400 });
  runTask(task);
  await vi.waitFor(() => expect(titles()).toContain(title));
  const before = titles().length;
  await ways[way]();
  await pause(800);
  const after = titles().slice(before);
  expect(after).not.toContain("request_set_walk_mode");
  expect(after).not.toContain("request_workflow_task_run");
  expect(robot.state.velocity).toEqual({ x: 0, y: 0, yaw: 0 });
  expect(useTaskRun.getState().run).toBeUndefined();
  // A task that was already requested must not start later.
  if (title === "request_workflow_task_run") expect(after).toContain("request_workflow_stop");
});

test("the app follows a task to its end, even if the robot takes long to confirm and start it", async () => {
  robot.manner("request_workflow_task_run", { startDelayMs: 15_000 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"), 20_000);
});

test("a robot whose task ends with a dance can be driven afterwards", async () => {
  runTask("New Year");
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"), 5_000);
  expect(robot.state.robot_status).toBe("Menu");
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Walk"), 5_000);
});

test("a stop during the run cancels the remaining actions", async () => {
  robot.change({ tempo: 2 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  await stopRobot();
  // The second stop is needed because the robot may get up for the next action before its task is cancelled.
  const order = ["request_damping", "request_workflow_stop", "request_damping"];
  await vi.waitFor(() => expect(titles().filter((title) => order.includes(title))).toEqual(order));
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined());
  expect(robot.state.robot_status).toBe("Damped");
});

test("if the robot does not cancel its task after a stop, the app asks again", async () => {
  robot.change({ tempo: 2 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  robot.answer("request_workflow_stop", { result: "fail" });
  await stopRobot();
  robot.recover("request_workflow_stop");
  await vi.waitFor(() => expect(toastNow()).toBe("Task stopped"), 3_000);
});

test("after a stop in the editor, the latest message is about the stop", async () => {
  const draft = useWorkflowStore.getState();
  draft.saveTrigger("manual", { method: "控制台触发" });
  draft.putAction({ branchId: "100" }, actionCard("move", { speed: "缓慢", direction: "前进", distance: "300" }));
  tryDraft();
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  await stopRobot();
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined());
  expect(toastNow()).toBe("E-Stop activated");
});

test("once the user has disconnected from the robot, there is no run; after reconnecting, it is followed again", async () => {
  const { result } = renderHook(useCurrentRun);
  robot.change({ tempo: 2 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  act(() => link.disconnect());
  expect(result.current).toBeUndefined();
  act(() => link.connect(`ws://localhost:${robot.port}`));
  await vi.waitFor(() => expect(result.current).toMatchObject({ name: task }));
  await stopRobot();
  await vi.waitFor(() => expect(result.current).toBeUndefined());
});

test("if the robot's answer is lost, the user sees why, and the task ends", async () => {
  robot.change({ tempo: 0.5 });
  robot.manner("request_workflow_task_run", { delayMs: 60_000 });
  runTask(task);
  await vi.waitFor(() => expect(titles()).toContain("request_workflow_task_run"));
  robot.drop();
  await vi.waitFor(() => expect(toastNow()).toMatch(/closed/), 8_000);
  await vi.waitFor(() => expect(titles()).toContain("request_workflow_stop"), 8_000);
  expect(robot.state.velocity).toEqual({ x: 0, y: 0, yaw: 0 });
});

test("a task that the robot never confirms is over when other code takes the robot", async () => {
  robot.answer("request_workflow_task_run", undefined);
  runTask(task);
  await vi.waitFor(() => expect(titles()).toContain("request_workflow_task_run"));
  createFlow().run(async (step) => void (await step(takeRobot(step))));
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined(), 5_000);
});

test("after a power loss, there is no run any more", async () => {
  robot.change({ tempo: 1 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  robot.losePower();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false), 8_000);
  robot.comeBack();
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined(), 10_000);
  expect(toastNow() ?? "").not.toMatch(/complete|failed|stopped/);
});

test.each([
  [{ result: "fail", message: "Battery door open" }, "Battery door open"],
  [{ result: "fail", message: { code: 3 }, error: "Busy" }, "Busy"],
  [{}, "Trigger failed. Please try again."],
])("the user sees why the robot refuses a task: %j", async (answer, text) => {
  robot.answer("request_workflow_task_run", answer);
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe(text));
  expect(titles()).not.toContain("request_workflow_stop");
});

test("a draft runs only if the robot finds it valid; from the first step on, it counts as a run", async () => {
  const draft = useWorkflowStore.getState();
  draft.saveTrigger("manual", { method: "控制台触发" });
  tryDraft();
  expect(toastNow()).toMatch(/add a move/);
  draft.putAction({ branchId: "100" }, actionCard("move", { speed: "缓慢", direction: "前进", distance: "3" }));

  robot.answer("request_workflow_validate", { result: "fail", errors: ["Too far", "Too late"] });
  tryDraft();
  await vi.waitFor(() => expect(toastNow()).toBe("Too far"));
  expect(useTaskRun.getState().run).toBeUndefined();

  robot.answer("request_workflow_validate", { result: "success" });
  robot.change({ robot_status: "IkStand" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("IkStand"));
  robot.manner("request_set_walk_mode", { delayMs: 200 });
  tryDraft();
  await vi.waitFor(() => expect(titles()).toContain("request_set_walk_mode"));
  expect(useTaskRun.getState().run).toMatchObject({ isPreparing: true });
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"));
});

test("a run that is already over is not reported again", async () => {
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task completed"));
  useToastStore.setState({ toast: undefined });
  followTask();
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined());
  expect(toastNow()).toBeUndefined();
  expect(titles()).not.toContain("request_workflow_stop");
});

test("a robot that continues its task after a stop is stopped again at each step", async () => {
  robot.change({ tempo: 0.3 });
  runTask(task);
  await vi.waitFor(() => expect(toastNow()).toBe("Task triggered"));
  robot.answer("request_workflow_stop", { result: "fail" });
  await stopRobot();
  await vi.waitFor(() => expect(useTaskRun.getState().run).toBeUndefined(), 5_000);
  expect(robot.state.robot_status).toBe("Damped");
});
