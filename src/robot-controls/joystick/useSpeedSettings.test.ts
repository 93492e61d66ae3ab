import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { useSpeedSettings } from "./useSpeedSettings";

let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.state.params.joystick_speed_param = { speed_mode: "fixed", gear_speed_level: "high", fixed_speed: 0.8 };
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().hasReported).toBe(true));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

const open = () => renderHook((isShown: boolean) => useSpeedSettings(isShown), { initialProps: true });
const requests = (title: string) => robot.received.filter((request) => request.title === title);

const gearLevel = ({ result }: ReturnType<typeof open>) => result.current.settings.gearLevel;
const reopen = ({ rerender }: ReturnType<typeof open>) => [false, true].forEach((isShown) => rerender(isShown));

test("the settings are read until that succeeds, and again for another robot", async () => {
  robot.answer("request_get_param_file", { result: "fail", message: { code: 7 } });
  const remote = open();
  const failed = "Failed to load speed settings. Using defaults.";
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(failed));
  expect(gearLevel(remote)).toBe("low");

  robot.recover("request_get_param_file");
  reopen(remote);
  await vi.waitFor(() => expect(gearLevel(remote)).toBe("high"));
  reopen(remote);
  expect(gearLevel(remote)).toBe("high");
  expect(requests("request_get_param_file")).toHaveLength(2);

  act(() => useRobotStore.getState().report({ accid: "HU_Q73_01_002" }));
  reopen(remote);
  expect(gearLevel(remote)).toBe("low");
  await vi.waitFor(() => expect(requests("request_get_param_file")).toHaveLength(3));
});

test("the user's choice wins over a late read, and is written once, at the latest when the user leaves", async () => {
  robot.answer("request_get_param_file", { result: "success", value: { gear_speed_level: "high" } }, { delayMs: 100 });
  const { result, unmount } = open();
  act(() => result.current.change({ gearLevel: "medium" }));
  await new Promise((resolve) => setTimeout(resolve, 200));
  act(() => {
    result.current.change({ speedMode: "fixed" });
    result.current.change({ fixedSpeed: 0.9 });
  });
  expect(requests("request_save_param_file")).toHaveLength(0);

  unmount();
  await vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe("Speed settings saved"));
  const value = { speed_mode: "fixed", gear_speed_level: "medium", fixed_speed: 0.9 };
  expect(requests("request_save_param_file").map(({ data }) => data)).toEqual([{ key: "joystick_speed_param", value }]);
});
