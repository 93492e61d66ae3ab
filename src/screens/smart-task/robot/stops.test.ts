import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";

import { waitUntilFree } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { useToastStore } from "@/core/overlays/toastApi";
import { forgetMission } from "@/robot-controls/activity/missions";
import { endPreparingJob, takeAtOnce } from "@/robot-controls/activity/takeRobot";
import { useActivity } from "@/robot-controls/activity/useActivity";
import { createDriver } from "@/robot-controls/joystick/createDriver";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { robotNow } from "@/robot-link";
import { uncheckedApi, link } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";

import { reportOf } from "../../../../simulator/robot/state";
import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { speedUpTime } from "../../../../vitest.speedUpTime";
import { runTask } from "./runTask";
import { smartTaskApi } from "./smartTaskApi";
import { useTaskRun } from "./useTaskRun";
import { watchForTasks } from "./watchForTasks";

speedUpTime();

const RUN = "request_workflow_task_run";
let robot: SimulatedRobot;
const stands = () => expect(robot.state.velocity).toEqual({ x: 0, y: 0, yaw: 0 });

beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(async () => {
  endPreparingJob();
  link.disconnect();
  robot.stop();
  await waitUntilFree();
  forgetMission("task");
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["leaving the tab", endPreparingJob],
])("a task that the robot starts only after %s is ended, and the stop slider is visible until then", async (_, end) => {
  robot.answer(RUN, { result: "success" }, { delayMs: 800 });
  runTask("The long way");
  await vi.waitFor(() => expect(robot.received.map(({ title }) => title)).toContain(RUN));
  await pause(200);
  await end();
  expect(useMoving.getState().isMoving).toBe(true);
  await pause(2_500);
  stands();
});

/** The robot has completed a task, and then confirms the next run without starting it. */
async function agreesOnly(task: string) {
  await uncheckedApi.requestWorkflowTaskRun(task);
  await vi.waitFor(async () => expect(await stateNow()).toBe("success"), 5_000);
  robot.answer(RUN, undefined);
  runTask(task);
  const asked = () => robot.frames.map((frame) => JSON.parse(frame)).filter(({ title }) => title === RUN);
  await vi.waitFor(() => expect(asked()).toHaveLength(2));
  robot.say(RUN.replace("request", "response"), { result: "success" }, asked()[1].guid);
  robot.recover(RUN);
}
const stateNow = async () => (await smartTaskApi(uncheckedApi).getSmartTaskState()).state;

test("if the robot confirms a task but starts it only after a stop, it is ended, whatever the state of the previous run", async () => {
  robot.change({ tempo: 10 });
  await agreesOnly("New Year");
  await pause(1_000);
  await stopRobot();
  await pause(1_500);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(1_500);
  stands();
});

test("a running task can be stopped by its name", async () => {
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  const tasks = smartTaskApi(uncheckedApi);
  await expect(tasks.stopSmartTask("Patrol")).rejects.toThrow("No task Patrol");
  expect(await stateNow()).toBe("running");
  await tasks.stopSmartTask("The long way");
  await vi.waitFor(async () => expect(await stateNow()).toBe("stopped"));
});

const fall = () => robot.change({ robot_status: "Damped" });
test.each<[string, number, () => unknown]>([
  ["a stop", 1_000, stopRobot],
  ["a stop at its gamepad", 1_000, fall],
  ["a stop at its gamepad", 0, fall],
])(
  "after %s, a robot whose task ends only %i ms later does not stay up for the next action",
  async (_, startDelayMs, end) => {
    robot.manner("request_workflow_stop", { startDelayMs });
    runTask("The long way");
    await vi.waitFor(() => expect(robot.state.velocity.x).toBe(1));
    await pause(800);
    await end();
    await pause(3_000);
    expect(robot.state.robot_status).toBe("Damped");
  },
);

test("a robot that is stopped without the app's link does not stay up for the next action, which it starts before the link is back", async () => {
  robot.manner("request_workflow_stop", { startDelayMs: 500 });
  runTask("Shop opening");
  await pause(300);
  robot.drop();
  await pause(500);
  await stopRobot();
  expect(robot.state.robot_status).not.toBe("Damped");
  await pause(5_000);
  expect(robot.state.robot_status).toBe("Damped");
});

test("a robot that was stopped during a task, and then made to stand up with its gamepad, stays up when the task ends", async () => {
  robot.manner("request_workflow_stop", { startDelayMs: 1_000 });
  runTask("New Year");
  await vi.waitFor(() => expect(robot.state.controller_sequence_state).toBe("running"));
  fall();
  await pause(700);
  robot.change({ robot_status: "StandUp" });
  await pause(200);
  robot.change({ robot_status: "Walk" });
  await pause(2_000);
  expect(robot.state.robot_status).toBe("Walk");
});

test("if the user makes a stopped robot stand up before its task has ended, it stays up", async () => {
  runTask("The long way");
  await vi.waitFor(() => expect(robot.state.velocity.x).toBe(1));
  robot.answer("request_workflow_state", { result: "success", status: { state: "stopping" } });
  await stopRobot();
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"));
  const hold = takeAtOnce();
  await hold.robot.requestStandup();
  hold.end("over");
  await pause(2_000);
  expect(robot.state.robot_status).toBe("Walk");
  robot.recover("request_workflow_state");
});

test("after a stop and a lost link, the app does not disturb a robot that another tablet uses a minute later", async () => {
  runTask("The long way");
  await vi.waitFor(() => expect(robot.state.velocity.x).toBe(1));
  await stopRobot();
  robot.leave();
  await pause(65_000);
  robot.change({ robot_status: "Walk" });
  robot.comeBack();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(true), 5_000);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(3_000);
  expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 });
  await stopRobot();
});

test.each([
  ["Walk", 1],
  ["Damped", 1],
  ["Damped", 301],
])(
  "if the app learns late that a robot was stopped and has stood up since, the new task continues (%s, %i reports)",
  async (known, reports) => {
    onTestFinished(watchForTasks());
    robot.change({ robot_status: known });
    await vi.waitFor(() => expect(robotNow().robotStatus).toBe(known));
    await pause(2_500);
    // The app was in the background, and receives all reports at once.
    for (const robot_status of ["Damped", "StandUp"]) robot.change({ robot_status });
    for (let sent = 0; sent < reports; sent++) robot.change({ robot_status: "Walk" });
    await uncheckedApi.requestWorkflowTaskRun("The long way");
    await pause(3_000);
    expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 });
    await stopRobot();
  },
);

test("a stop also ends a task that the app has not started", async () => {
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(300);
  await stopRobot();
  await pause(1_500);
  stands();
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["driving the robot", () => takeAtOnce().end("over")],
])("a task that a timer or another tablet starts has a stop slider, and %s ends it", async (_, end) => {
  const hasStopSlider = () => useMoving.getState().isMoving;
  onTestFinished(watchForTasks());
  await pause(300);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await vi.waitFor(() => expect(hasStopSlider()).toBe(true), 3_000);
  await end();
  await vi.waitFor(() => expect(hasStopSlider()).toBe(false), 3_000);
  stands();
});

test.each<[string, () => unknown]>([
  ["stop in the app", stopRobot],
  ["stop at its gamepad", () => robot.change({ robot_status: "Damped" })],
])("when a timer starts a task, the robot does not get up after a %s, however early that comes", async (_, stop) => {
  robot.change({ postureMs: 50 });
  onTestFinished(watchForTasks());
  await pause(300);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  robot.manner("request_workflow_stop", { startDelayMs: 1_000 });
  await stop();
  await pause(3_000);
  expect(robot.state.robot_status).toBe("Damped");
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["a stop at its gamepad", fall],
])("after %s, the robot gets up for a task that the user has enabled, and carries it out", async (_, stop) => {
  onTestFinished(watchForTasks());
  await pause(300);
  await stop();
  await pause(1_000);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(3_000);
  expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 });
  expect(useMoving.getState().isMoving).toBe(true);
  await stopRobot();
});

test("a task that replaces the previous one is not ended together with it", async () => {
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  onTestFinished(watchForTasks());
  await vi.waitFor(() => expect(useMoving.getState().isMoving).toBe(true));
  runTask("The long way");
  await pause(2_500);
  expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 });
  await stopRobot();
});

test("if the robot refuses because it is running a task that the app does not know, there is a stop slider for it", async () => {
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  runTask("The long way");
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe("A task is running"));
  await pause(1_000);
  expect(useMoving.getState().isMoving).toBe(true);
  await stopRobot();
});

test("a task that a timer starts while the user drives ends when the user drives again, however soon", async () => {
  await vi.waitFor(() => expect(useMoving.getState().isMoving).toBe(false), 3_000);
  onTestFinished(watchForTasks());
  takeAtOnce();
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(2_300);
  takeAtOnce().end("over");
  await vi.waitFor(stands, 3_000);
});

test("a task that a timer starts while the user drives continues afterwards, until something else takes the robot", async () => {
  await vi.waitFor(() => expect(useMoving.getState().isMoving).toBe(false), 3_000);
  onTestFinished(watchForTasks());
  const thumb = takeAtOnce();
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await pause(2_300);
  thumb.end("over");
  await pause(700);
  expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 });
  takeAtOnce().end("over");
  await vi.waitFor(stands, 3_000);
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["going back", endPreparingJob],
])("after %s, a robot that never confirms its task does not keep the user on the page", async (_, end) => {
  robot.answer(RUN, undefined);
  runTask("The long way");
  await vi.waitFor(() => expect(robot.received.map(({ title }) => title)).toContain(RUN));
  await end();
  await pause(5_000);
  expect(useTaskRun.getState().run).toBeUndefined();
});

test("a robot that supports no tasks does not keep the stop slider of the previous robot", async () => {
  runTask("The long way");
  await vi.waitFor(() => expect(robot.state.velocity.x).not.toBe(0));
  // The robot's battery is removed, and the user connects to another robot.
  robot.stop();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  link.disconnect();
  robot = await startRobot("localhost", 0);
  robot.change({ accid: "HU_D04_01_007" });
  robot.answer("request_workflow_state", undefined);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().accid).toBe("HU_D04_01_007"));
  await vi.waitFor(() =>
    expect([useMoving.getState().isMoving, useTaskRun.getState().run]).toEqual([false, undefined]),
  );
});

test.each([100, 400])("a robot that is connected %i ms after the stop of another one gets no command", async (ms) => {
  robot.manner("request_workflow_stop", { startDelayMs: 5_000 });
  runTask("The long way");
  await vi.waitFor(() => expect(robot.state.velocity.x).not.toBe(0));
  await stopRobot();
  await pause(ms);
  robot.stop();
  link.disconnect();
  robot = await startRobot("localhost", 0);
  robot.change({ accid: "HU_Q73_01_002" });
  link.connect(`ws://localhost:${robot.port}`);
  await pause(2_000);
  expect([robot.state.robot_status, robot.received.filter(({ title }) => !title.endsWith("state"))]).toEqual([
    "Walk",
    [],
  ]);
});

test("if the user touches a pad right after a timer's dance, the robot leaves its dance mode and can be driven", async () => {
  onTestFinished(watchForTasks());
  robot.change({ tempo: 5 });
  await uncheckedApi.requestWorkflowTaskRun("New Year");
  await vi.waitFor(() => expect(useActivity.getState().isLeavingMode).toBe(true));
  const driver = createDriver();
  driver.take();
  await vi.waitFor(() => {
    driver.send(0.3, 0, 0);
    expect(robot.state.velocity.x).toBe(0.3);
  }, 10_000);
  driver.send(0, 0, 0);
  driver.letGo();
});

test("a robot that was stopped at its gamepad and helped up between two reports is not stopped again", async () => {
  onTestFinished(watchForTasks());
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await vi.waitFor(() => expect(robot.state.velocity).not.toEqual({ x: 0, y: 0, yaw: 0 }), 3_000);
  await pause(2_300);
  for (const status of ["Damped", "StandUp"])
    robot.say("notify_robot_info", { result: reportOf({ ...robot.state, robot_status: status }) });
  robot.change({ robot_status: "StandUp" });
  await pause(1_500);
  expect(robot.received.map(({ title }) => title)).toContain("request_workflow_stop");
  expect(robot.received.map(({ title }) => title)).not.toContain("request_damping");
});
