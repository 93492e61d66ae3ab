import { act, renderHook } from "@testing-library/react";
import { useSharedValue } from "react-native-reanimated";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { useKeyframes } from "./useKeyframes";

let robot: SimulatedRobot;
const onFinish = vi.fn(async () => {});
const onMismatch = vi.fn();
const onRefused = vi.fn();
beforeEach(async () => {
  onFinish.mockClear();
  onMismatch.mockClear();
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(() => {
  vi.useRealTimers();
  link.disconnect();
  robot.stop();
});

test.each([
  ["success", [["0.00", "3.00", "5.00"]], "Frame saved"],
  ["fail", undefined, "Failed"],
])("finishing waits for a keyframe that is still being recorded: %s", async (result, handedOver, toast) => {
  robot.answer("request_record_keyframe", { result }, { delayMs: 100 });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  const { record } = keyframes.current;
  act(record);
  act(record);
  expect(keyframes.current.isRecording).toBe(true);
  act(keyframes.current.finish);
  expect(onFinish).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(keyframes.current.isFinishing).toBe(false));
  expect([onFinish.mock.calls[0], useToastStore.getState().toast?.title]).toEqual([handedOver, toast]);
  expect(robot.received.filter(({ title }) => title === "request_record_keyframe")).toHaveLength(1);
});

test("while the user is asked whether to finish, no keyframe can be recorded", async () => {
  robot.answer("request_record_keyframe", { result: "success" });
  let answer = () => {};
  const onFinish = () => new Promise<void>((resolve) => (answer = resolve));
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  act(keyframes.current.record);
  await vi.waitFor(() => expect(keyframes.current.keyframes).toEqual([0, 3]));
  act(() => {
    keyframes.current.finish();
    keyframes.current.record();
  });
  expect(keyframes.current).toMatchObject({ isFinishing: true, isRecording: false });
  answer();
  await vi.waitFor(() => expect(keyframes.current.isFinishing).toBe(false));
  expect(robot.received.filter(({ title }) => title === "request_record_keyframe")).toHaveLength(1);
});

test("a second press while the track moves on neither records a pose nor shows an error", async () => {
  robot.answer("request_record_keyframe", { result: "success" });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  act(keyframes.current.record);
  await vi.waitFor(() => expect(keyframes.current.keyframes).toEqual([0, 3]), { interval: 5 });
  act(keyframes.current.record);
  expect(useToastStore.getState().toast?.title).toBe("Frame saved");
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(robot.received.filter(({ title }) => title === "request_record_keyframe")).toHaveLength(1);
});

test("while another tablet is teaching the robot, it gets neither a pose nor the end of the recording", async () => {
  robot.change({ robot_status: "Teaching" });
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Teaching"));
  onRefused.mockClear();
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  act(keyframes.current.record);
  act(keyframes.current.finish);
  expect([onRefused.mock.calls.length, onFinish.mock.calls.length]).toEqual([2, 0]);
  expect(robot.received.map(({ title }) => title)).not.toContain("request_record_keyframe");
});

test("if the robot loses power while it records a pose, the app notices it", async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  act(keyframes.current.record);
  robot.losePower();
  await vi.advanceTimersByTimeAsync(11_000);
  expect([robotNow().isConnected, onMismatch.mock.calls.length]).toEqual([false, 1]);
});

test.each([
  ["is being recorded", 1],
  ["is not being recorded", 0],
])("if the link is lost while a pose %s, `onMismatch` is called %i times", async (_, doubts) => {
  robot.answer("request_record_keyframe", undefined);
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  if (doubts) {
    act(keyframes.current.record);
    await vi.waitFor(() => expect(robot.received.at(-1)?.title).toBe("request_record_keyframe"));
  }
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  if (!doubts) act(keyframes.current.record);
  await vi.waitFor(() => expect(keyframes.current.isRecording).toBe(false));
  expect([onMismatch.mock.calls.length, keyframes.current.keyframes]).toEqual([doubts, [0]]);
});

test("when the link is back, no pose is recorded before the robot has reported its mode", async () => {
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  robot.change({ reports: "nothing" });
  robot.drop();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(true));
  act(keyframes.current.record);
  expect(useToastStore.getState().toast?.title).toBe("Failed");
  expect(robot.received.map(({ title }) => title)).not.toContain("request_record_keyframe");
});

test("if the robot is stopped while it records a pose, and never answers, both buttons work again", async () => {
  robot.answer("request_record_keyframe", undefined);
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), { onFinish, onMismatch, onRefused }));
  act(keyframes.current.record);
  act(keyframes.current.finish);
  await vi.waitFor(() => expect(robot.received.at(-1)?.title).toBe("request_record_keyframe"));
  robot.change({ robot_status: "Damped" });
  await vi.waitFor(() => expect(keyframes.current).toMatchObject({ isRecording: false, isFinishing: false }));
  expect(onMismatch).toHaveBeenCalledOnce();
});
