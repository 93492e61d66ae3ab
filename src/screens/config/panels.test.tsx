import { act, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { robotNow, useRobotStore } from "@/robot-link";
import { defaultLinkOptions } from "@/robot-link/Connection";
import { link } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";
import { i18n } from "@/texts";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { RobotCalibration } from "./calibration/RobotCalibration";
import { LightPanel } from "./light/LightPanel";
import { VisionPanel } from "./vision/VisionPanel";

let robot: SimulatedRobot;
beforeEach(async () => {
  await i18n.changeLanguage("en");
  toastApi.close();
  robot = await startRobot("localhost", 0);
  link.setOptions({ ...defaultLinkOptions, reconnectInterval: 50 });
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().lightStatus).toBe("1"));
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout", "performance"] });
});
afterEach(() => {
  vi.useRealTimers();
  act(() => link.disconnect());
  robot.stop();
});
const isTold = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

const led = "request_enable_global_led_control";
const off = "system status indicator turned off";
const ANSWER_MS = 5_100;
test.each<[story: string, prepare: () => void, told: string, isOn: boolean, ms?: number]>([
  ["does it", () => {}, off, false],
  [
    "reports another state",
    () => robot.answer(led, { led_global_enable: "1" }),
    "system status indicator turned on",
    true,
  ],
  [
    "reports no state",
    () => robot.answer(led, { result: "success" }),
    "System status indicator setting submitted",
    true,
  ],
  ["refuses", () => robot.answer(led, { result: "fail" }), "Failed to turn off system status indicator", true],
  [
    "does not answer",
    () => robot.answer(led, undefined),
    "Failed to turn off system status indicator",
    true,
    ANSWER_MS,
  ],
])("the light is switched off, and the robot %s", async (_, prepare, told, isOn, ms = 0) => {
  prepare();
  render(<LightPanel />);
  const light = screen.getByRole("switch");
  fireEvent.click(light);
  expect(light.getAttribute("aria-checked")).toBe("true");
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  await wait(ms);
  await isTold(told);
  expect(light.getAttribute("aria-checked")).toBe(String(isOn));
});

const mimic = "request_vision_action_mimic";
test.each<[story: string, prepare: () => void, told: string, isOn: boolean, ms?: number]>([
  ["does it", () => {}, "Action imitation enabled", true],
  ["says so in a short answer", () => robot.answer(mimic, { enabled: true }), "Action imitation enabled", true],
  ["refuses", () => robot.answer(mimic, { enabled: false }), "Failed to enable action imitation", false],
  ["reports no state", () => robot.answer(mimic, { result: "success" }), "Failed to enable action imitation", false],
  ["does not answer", () => robot.answer(mimic, undefined), "Failed to enable action imitation", false, ANSWER_MS],
])("action imitation is switched on, and the robot %s", async (_, prepare, told, isOn, ms = 0) => {
  prepare();
  render(<VisionPanel />);
  const imitation = await screen.findByRole("switch", { name: "Action Imitation" });
  await wait(1_100);
  fireEvent.click(imitation);
  await vi.waitFor(() => expect(robot.received.map(({ title }) => title)).toContain(mimic));
  await wait(ms);
  await isTold(told);
  expect(imitation.getAttribute("aria-checked")).toBe(String(isOn));
});

test("there is a stop slider from the press until the robot reports that it does not copy people", async () => {
  const isNeeded = () => useMoving.getState().isMoving;
  const copy = async () => {
    const imitation = await screen.findByRole("switch", { name: "Action Imitation" });
    await wait(1_100);
    fireEvent.click(imitation);
  };
  robot.answer(mimic, { enabled: false }, { delayMs: 100 });
  render(<VisionPanel />);
  await copy();
  expect(isNeeded()).toBe(true);
  await isTold("Failed to enable action imitation");
  expect(isNeeded()).toBe(false);

  // Without an answer, the robot may be copying people.
  robot.answer(mimic, undefined);
  toastApi.close();
  await copy();
  await wait(ANSWER_MS);
  await isTold("Failed to enable action imitation");
  expect(isNeeded()).toBe(true);
  act(() => useRobotStore.getState().resetRobot());
  expect(isNeeded()).toBe(true);
  act(() => useRobotStore.getState().report({ accid: "HU_Q73_01_002" }));
  expect(isNeeded()).toBe(false);
});

test("a robot that goes limp no longer copies people, so it stays still when somebody makes it stand up", async () => {
  robot.change({ vision: { ...robot.state.vision, action_mimic: true } });
  render(<VisionPanel />);
  const imitation = await screen.findByRole("switch", { name: "Action Imitation" });
  expect(imitation.getAttribute("aria-checked")).toBe("true");
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(robot.state.vision.action_mimic).toBe(false));
  expect(imitation.getAttribute("aria-checked")).toBe("false");
});

test("settings that could not be read are read again over the next link", async () => {
  robot.answer("request_vision_config", undefined);
  render(<VisionPanel />);
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  await wait(ANSWER_MS);
  await isTold("Failed to get vision config");
  expect(screen.getAllByRole("switch")).toHaveLength(3);
  robot.recover("request_vision_config");
  robot.drop();
  const face = () => screen.queryByRole("switch", { name: "Face Detection" })?.getAttribute("aria-checked");
  await vi.waitFor(() => expect(face()).toBe("true"));
});

const calibrate = "request_calibrate";
const failed = "Failed to send calibration command";
test("a robot that performs is not calibrated", async () => {
  const before = robotNow();
  robot.change({ controller_sequence_state: "running" });
  await vi.waitFor(() => expect(robotNow()).not.toBe(before));
  render(<RobotCalibration />);
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  await isTold("The robot is running. Please try again after it finishes.");
  expect(robot.received).toEqual([]);
});

test("there is a stop slider while the robot calibrates, even if its answer was lost with the link", async () => {
  const isNeeded = () => useMoving.getState().isMoving;
  robot.answer(calibrate, () => {
    act(() => link.disconnect());
    return beginSilently();
  });
  render(<RobotCalibration />);
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  expect(isNeeded()).toBe(true);
  await isTold(failed);
  act(() => link.connect(`ws://localhost:${robot.port}`));
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Calibration"));
  expect(isNeeded()).toBe(true);
  act(() => robot.change({ robot_status: "ZeroTorque" }));
  await vi.waitFor(() => expect(isNeeded()).toBe(false));
});

test("there is a stop slider as soon as the robot has agreed, before it begins", async () => {
  act(() => robot.change({ robot_status: "Walk", calibration: "tarries" }));
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
  render(<RobotCalibration />);
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  await isTold("Calibration command sent");
  await wait(2_000);
  expect([robot.state.robot_status, useMoving.getState().isMoving]).toEqual(["Walk", true]);
});

test("a robot that starts its calibration only after it was stopped is stopped again", async () => {
  robot.change({ calibration: "tarries" });
  render(<RobotCalibration />);
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  await isTold("Calibration command sent");
  await act(stopRobot);
  expect(screen.queryByText("Calibrating")).toBeNull();
  await wait(4_000);
  const states: string[] = [];
  const end = useRobotStore.subscribe(({ robot }) => void states.push(robot.robotStatus));
  await wait(1_500);
  await vi.waitFor(() => expect(states).toContain("Calibration"));
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Damped"));
  end();
});

test.each<[story: string, prepare: () => void, ms: number, told: string, isCovered: boolean]>([
  ["agrees", () => {}, 0, "Calibration command sent", true],
  ["agrees under another guid", () => robot.manner(calibrate, { guid: "" }), 0, "Calibration command sent", true],
  ["refuses", () => robot.change({ calibration: "declined" }), 0, failed, false],
  ["does not answer", () => robot.answer(calibrate, undefined), 10_100, failed, false],
  ["is out of reach", () => act(() => link.disconnect()), 0, failed, false],
])("a calibration is started, and the robot %s", async (_, prepare, ms, told, isCovered) => {
  prepare();
  render(<RobotCalibration />);
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  if (ms) await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  await wait(ms);
  await isTold(told);
  await vi.waitFor(() => expect(!!screen.queryByText("Calibrating")).toBe(isCovered));
});
function beginSilently() {
  robot.change({ robot_status: "Calibration" });
  return undefined;
}

test.each([
  ["works", "Calibration successful"],
  ["fails", "Calibration failed"],
] as const)("the user is told that a calibration %s, even after closing its cover", async (calibration, told) => {
  robot.change({ calibration, calibrationMs: 2_000 });
  render(
    <OverlayHost>
      <RobotCalibration />
    </OverlayHost>,
  );
  await wait(1_100);
  fireEvent.click(screen.getByRole("button", { name: "Start Calibration" }));
  await vi.waitFor(() => expect(screen.getByText("Calibrating")).toBeTruthy());
  await wait(400);
  fireEvent.click(screen.getByRole("button", { name: "Cancel" }));
  expect(screen.queryByText("Calibrating")).toBeNull();
  await isTold(told);
});
