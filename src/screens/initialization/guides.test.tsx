import { act, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { stopRobot } from "@/robot-controls/stop/stopRobot";
import { useStops } from "@/robot-controls/stop/stops";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";
import { i18n } from "@/texts";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { route, router } from "../../../vitest.router";
import { InitializationPage } from "./InitializationPage";

let robot: SimulatedRobot;
beforeEach(async () => {
  await i18n.changeLanguage("en");
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout"] });
  toastApi.close();
  robot = await startRobot("localhost", 0);
  robot.state.postureMs = 0;
  link.connect(`ws://localhost:${robot.port}`);
  router.back.mockClear();
});
afterEach(() => {
  act(() => link.disconnect());
  robot.stop();
  vi.useRealTimers();
  useStops.setState({ isReportDue: false });
});

async function open(type: string, posture: string) {
  if (type === "turnOn" && robot.state.robot_status === "Walk") robot.change({ robot_status: "ZeroTorque" });
  route.params = { type, posture };
  const guide = render(<InitializationPage />);
  await vi.waitFor(() => expect(robotNow().hasReported).toBe(true));
  const button = () => screen.getByRole<HTMLButtonElement>("button", { name: /^(Start|Store)$/ });
  return { ...guide, button };
}
const isTold = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));

test.each([
  ["turnOn", "lifting", "request_standup", { mode: "hanging" }, "Stood up successfully"],
  ["turnOn", "lying", "request_standup", { mode: "lying" }, "Stood up successfully"],
  ["turnOn", "box", "request_standup", { mode: "sitting" }, "Stood up successfully"],
  ["turnOff", "lifting", "request_damping", {}, "Entered damping mode successfully"],
  ["turnOff", "lying", "request_lie_down", {}, "Lay down successfully"],
  ["turnOff", "box", "request_from_stand_to_sit", { mode: "SitDown" }, "Sat down successfully"],
])("the guide %s for the posture %s sends one %s, and then continues", async (type, posture, title, data, outcome) => {
  const { button } = await open(type, posture);
  fireEvent.click(button());
  expect(button().disabled).toBe(true);
  await isTold(outcome);
  fireEvent.click(button());
  const next = () => (posture === "lying" ? router.back.mock.calls.length : screen.queryAllByText("Step 2").length);
  expect(next()).toBe(0);
  await act(() => vi.advanceTimersByTimeAsync(2_000));
  expect(next()).toBe(1);
  expect(robot.received).toEqual([{ title, data }]);
});

test.each([
  ["refuses", () => robot.answer("request_damping", { result: "fail" })],
  ["is disconnected before it answers", () => robot.answer("request_damping", () => void robot.drop())],
  ["was disconnected before", () => link.disconnect()],
])("if the robot %s, the user sees the failure, and the button works again", async (_, fail) => {
  const { button } = await open("turnOff", "lifting");
  act(() => fail());
  fireEvent.click(button());
  await isTold("Failed to enter damping mode");
  await vi.waitFor(() => expect(button().disabled).toBe(false));
  expect(screen.getByText("Step 1")).toBeTruthy();
});

test("the failure of a stopped change of posture does not replace the news about the stop", async () => {
  const { button } = await open("turnOn", "lying");
  robot.answer("request_standup", { result: "fail" }, { delayMs: 200 });
  fireEvent.click(button());
  await act(stopRobot);
  await vi.waitFor(() => expect(button().disabled).toBe(false));
  await act(() => vi.advanceTimersByTimeAsync(500));
  expect(useToastStore.getState().toast?.title).toBe("E-Stop activated");
});

test.each<[string, () => unknown]>([
  ["a stop", stopRobot],
  ["a stop at its gamepad", () => robot.change({ robot_status: "Damped" })],
])("after %s, the robot can stand up again, even if it never answers the interrupted command", async (_, end) => {
  robot.state.robot_status = "ZeroTorque";
  const { button } = await open("turnOn", "lifting");
  robot.answer("request_standup", undefined);
  fireEvent.click(button());
  await vi.waitFor(() => expect(robot.received).toHaveLength(1));
  act(() => robot.change({ robot_status: "StandUp" }));
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("StandUp"));
  await act(async () => void (await end()));
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped"));
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(button().disabled).toBe(false);
});

test("a robot that has stood up, but answers only after it was stopped, does not count as standing", async () => {
  robot.state.robot_status = "ZeroTorque";
  const { button } = await open("turnOn", "lifting");
  robot.manner("request_standup", { delayMs: 1_000 });
  fireEvent.click(button());
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Walk"));
  await act(stopRobot);
  await act(() => vi.advanceTimersByTimeAsync(1_000));
  await vi.waitFor(() => expect(button().disabled).toBe(false));
  expect(useToastStore.getState().toast?.title).toBe("E-Stop activated");
});

test.each([0, 2_000])("if the robot goes limp %i ms after standing up, it has to stand up again", async (ms) => {
  const { button } = await open("turnOn", "lifting");
  fireEvent.click(button());
  await isTold("Stood up successfully");
  await act(() => vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk")));
  await act(() => vi.advanceTimersByTimeAsync(ms));
  expect(screen.getByText(ms ? "Step 2" : "Step 1")).toBeTruthy();
  // The robot is stopped with its gamepad.
  robot.change({ robot_status: "Damped" });
  await act(() => vi.waitFor(() => expect(robotNow().robotStatus).toBe("Damped")));
  await act(() => vi.advanceTimersByTimeAsync(2_000));
  expect(screen.getByText("Step 1")).toBeTruthy();
  expect(button().disabled).toBe(false);
});

test("a user who has left the guide sees the result, but no other screen opens", async () => {
  const { button, unmount } = await open("turnOn", "lying");
  robot.state.postureMs = 100;
  fireEvent.click(button());
  unmount();
  await isTold("Stood up successfully");
  await vi.advanceTimersByTimeAsync(2_000);
  expect(router.back).not.toHaveBeenCalled();
});
