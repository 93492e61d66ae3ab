import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { useSpeedSettings } from "./useSpeedSettings";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.state.params.joystick_speed_param = { speed_mode: "fixed", gear_speed_level: "high", fixed_speed: 0.8 };
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(true));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

const open = () => renderHook((isShown: boolean) => useSpeedSettings(isShown), { initialProps: true });
const requests = (title: string) => robot.received.filter((request) => request.title === title);

const gearLevel = ({ result }: ReturnType<typeof open>) => result.current.settings.gearLevel;
const reopen = ({ rerender }: ReturnType<typeof open>) => [false, true].forEach((isShown) => rerender(isShown));

test("each opening reads the settings; until the robot answers, the slowest speeds apply", async () => {
  const remote = open();
  await vi.waitFor(() => expect(gearLevel(remote)).toBe("high"));
  robot.state.params.joystick_speed_param = { gear_speed_level: "medium" };
  reopen(remote);
  expect(gearLevel(remote)).toBe("low");
  await vi.waitFor(() => expect(gearLevel(remote)).toBe("medium"));

  robot.answer("request_get_param_file", { result: "fail", message: { code: 7 } });
  reopen(remote);
  const failed = "Failed to load speed settings. Using defaults.";
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(failed));
  expect(gearLevel(remote)).toBe("low");
});

test("the settings are not read while a change is still being written", async () => {
  const remote = open();
  await vi.waitFor(() => expect(gearLevel(remote)).toBe("high"));
  act(() => remote.result.current.change({ gearLevel: "medium" }));
  reopen(remote);
  expect(gearLevel(remote)).toBe("medium");
  expect(requests("request_get_param_file")).toHaveLength(1);
});

test("the user's choice wins over a late read, and is written once, at the latest when the user leaves", async () => {
  robot.answer("request_get_param_file", { result: "success", value: { gear_speed_level: "high" } }, { delayMs: 100 });
  const { result, unmount } = open();
  act(() => result.current.change({ gearLevel: "medium" }));
  await new Promise((resolve) => setTimeout(resolve, 200));
  act(() => result.current.change({ speedMode: "fixed" }));
  act(() => result.current.change({ fixedSpeed: 0.9 }));
  expect(requests("request_save_param_file")).toHaveLength(0);

  unmount();
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe("Speed settings saved"));
  const value = { speed_mode: "fixed", gear_speed_level: "medium", fixed_speed: 0.9 };
  expect(requests("request_save_param_file").map(({ data }) => data)).toEqual([{ key: "joystick_speed_param", value }]);
});
