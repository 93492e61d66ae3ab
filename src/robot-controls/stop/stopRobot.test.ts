import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { robotNow, useRobotStore } from "@/robot-link";
import { uncheckedApi, link } from "@/robot-link/link";
import { endLinkAtRest } from "@/robot-link/linkEnd";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { allowLateOrders, trackOrder } from "../activity/orders";
import { takeAtOnce } from "../activity/takeRobot";
import { useIsStopUseful } from "./BareStopSlider";
import { stopRobot } from "./stopRobot";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

test("a robot that walks on after its stop can be stopped again, whatever dialog is open", async () => {
  const { result } = renderHook(useIsStopUseful);
  robot.answer("request_workflow_stop", undefined);
  await uncheckedApi.requestWorkflowTaskRun("The long way");
  await stopRobot();
  await pause(3_000);
  expect(robot.state.robot_status).toBe("Walk");
  expect(result.current).toBe(true);
});

test("an order that may make a lying robot get up brings the stop slider back, until a stop succeeds", async () => {
  const { result: isUseful } = renderHook(useIsStopUseful);
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(isUseful.current).toBe(false));
  act(() => {
    allowLateOrders();
    trackOrder("request_standup", new Promise(() => {}));
  });
  expect(isUseful.current).toBe(true);
  for (const result of ["fail", "success"]) {
    robot.answer("request_damping", { result }, { delayMs: 300 });
    const stopping = stopRobot();
    await act(() => pause(100));
    expect(isUseful.current).toBe(true);
    await act(() => stopping);
    expect(isUseful.current).toBe(result === "fail");
  }
});

test.each<[story: string, accid: string, outcome: string, status: string, isSilent?: boolean]>([
  ["after a gap in the link, the stop is sent again", "HU_Q73_01_001", "success", "Damped"],
  [
    "if another robot answers after the gap, it does not fall, and the stop has failed",
    "HU_Q73_01_009",
    "error",
    "Walk",
  ],
  [
    "if another robot does not say who it is, it falls, but the stop has failed",
    "HU_Q73_01_009",
    "error",
    "Damped",
    true,
  ],
])("%s", async (_, accid, outcome, status, isSilent = false) => {
  if (isSilent) {
    robot.answer("request_get_robot_status", undefined);
    robot.change({ reports: "nothing" });
  }
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  const stopping = stopRobot();
  await pause(300);
  robot.state.accid = accid;
  robot.comeBack();
  await stopping;
  expect([useToastStore.getState().toast?.action, robot.state.robot_status]).toEqual([outcome, status]);
});

test("a stop is shown at once; if the link was lost without notice, it reaches the robot over a new link", async () => {
  robot.freezeConnections();
  const stopping = stopRobot();
  expect(useToastStore.getState().toast?.action).toBe("loading");
  await stopping;
  expect([robot.state.robot_status, useToastStore.getState().toast?.action]).toEqual(["Damped", "success"]);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"));
});

test("a robot that is slow to answer a stop gets it once, over the app's own link", async () => {
  // The robot already lies there, so its reports do not show that it has obeyed.
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"));
  robot.manner("request_damping", { delayMs: 3_000 });
  const stopping = stopRobot();
  const links = new Set<number>();
  for (const end = performance.now() + 2_900; performance.now() < end; await pause(10))
    links.add(robot.listenerCount());
  await stopping;
  expect([...links]).toEqual([1]);
  expect(robot.received.filter(({ title }) => title === "request_damping")).toHaveLength(2);
});

test("no other toast hides that a stop has failed, until the next one succeeds", async () => {
  const hide = () => {
    toastApi.close();
    toastApi.success("Dance completed");
  };
  const shown = () => useToastStore.getState().toast?.title;
  for (const [result, outcome] of [
    ["fail", "Failed to activate E-Stop. Please try again."],
    ["success", "Dance completed"],
  ]) {
    robot.answer("request_damping", { result });
    await stopRobot();
    hide();
    expect(shown()).toBe(outcome);
  }
});

test("a robot that accepts no second link is stopped when the app's own link is back", async () => {
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  useRobotStore.setState({ wsUrl: "ws://localhost:1" });
  const stopping = stopRobot();
  robot.comeBack();
  await stopping;
  expect([robot.state.robot_status, useToastStore.getState().toast?.action]).toEqual(["Damped", "success"]);
});

test("if the user leaves for a screen that ends the link, a stop is still sent until the robot answers", async () => {
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  const stopping = stopRobot();
  const cancel = endLinkAtRest();
  robot.comeBack();
  await stopping;
  cancel();
  expect(robot.state.robot_status).toBe("Damped");
});

test("if another robot has taken the place of the lost one, it is not stopped", async () => {
  robot.leave();
  robot.state.accid = "HU_Q73_01_009";
  robot.comeBack();
  await vi.waitFor(() => expect(robotNow().reconnectRequiresManualConnect).toBe(true));
  await stopRobot();
  expect([robot.state.robot_status, useToastStore.getState().toast?.action]).toEqual(["Walk", "error"]);
});

test("a robot that the user connects while a stop has no answer yet is not stopped", async () => {
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  const stopping = stopRobot();
  link.disconnect();
  robot.state.accid = "HU_Q73_01_009";
  robot.comeBack();
  link.connect(`ws://localhost:${robot.port}`);
  await stopping;
  await pause(1_000);
  expect(robot.state.robot_status).toBe("Walk");
});

test.each([
  ["over the app's link", false],
  ["over a new link, before it has reported its state again", true],
])("if a lying robot refuses a stop %s, the user is told so: the robot may be getting up", async (_, isLost) => {
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"));
  robot.answer("request_damping", { result: "fail" }, { delayMs: 1_500 });
  robot.state.reports = "nothing";
  if (isLost) robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(!isLost));
  const stopping = stopRobot();
  robot.comeBack();
  await stopping;
  expect([useToastStore.getState().toast?.action, robotNow().isConnected]).toEqual(["error", true]);
});

test("after a stop, the app still notices if the next robot is stopped with its gamepad", async () => {
  // The first robot confirms its stop, but has not reported it yet.
  robot.answer("request_damping", { result: "success", isIgnored: true });
  await stopRobot();
  link.disconnect();
  robot.change({ accid: "HU_Q73_01_002" });
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow()).toMatchObject({ accid: "HU_Q73_01_002", isConnected: true }));
  const onEnd = vi.fn();
  takeAtOnce({ onEnd });
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledWith("limp"));
});
