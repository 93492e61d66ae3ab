import { act, renderHook } from "@testing-library/react";
import { useSharedValue } from "react-native-reanimated";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { toastApi, useToastStore } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { link } from "@/robot-link/link";

import { type SimulatedRobot, startRobot } from "../../../../simulator/robot/robot";
import { useKeyframes } from "./useKeyframes";

let robot: SimulatedRobot;
const onFinish = vi.fn();
beforeEach(async () => {
  onFinish.mockClear();
  toastApi.close();
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(() => {
  vi.useRealTimers();
  link.disconnect();
  robot.stop();
});

const toastNow = () => useToastStore.getState().toast;
const told = () => robot.received.filter(({ title }) => title === "request_record_keyframe").length;

test("finishing waits for a pose that is still being recorded, and a second press does not record another one", async () => {
  robot.answer("request_record_keyframe", { result: "success" }, { delayMs: 100 });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), onFinish));
  const { record } = keyframes.current;
  act(record);
  act(record);
  expect(keyframes.current.isRecording).toBe(true);
  act(keyframes.current.finish);
  expect(onFinish).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(onFinish).toHaveBeenCalledWith(["0.00", "3.00", "5.00"]));
  expect([toastNow()?.title, told()]).toEqual(["Frame saved", 1]);
});

test("a pose that the robot refuses is not part of the recording", async () => {
  robot.answer("request_record_keyframe", { result: "fail" });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), onFinish));
  act(keyframes.current.record);
  await vi.waitFor(() => expect(toastNow()).toMatchObject({ title: "Failed" }));
  expect([keyframes.current.keyframes, toastNow()?.description]).toEqual([[0], undefined]);
});

test("if the robot loses power while it records a pose, the app notices it, and both buttons work again", async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), onFinish));
  act(keyframes.current.record);
  robot.losePower();
  await vi.advanceTimersByTimeAsync(11_000);
  expect([robotNow().isConnected, keyframes.current.isRecording]).toEqual([false, false]);
});

test.each([
  ["while a pose is being recorded, the user learns that the robot may have recorded it", true],
  ["before a pose is recorded, the robot can't have recorded it", false],
])("if the link is lost %s", async (_, isSent) => {
  robot.answer("request_record_keyframe", undefined);
  const { result: keyframes } = renderHook(() => useKeyframes(useSharedValue(3), onFinish));
  if (isSent) {
    act(keyframes.current.record);
    await vi.waitFor(() => expect(told()).toBe(1));
  }
  robot.leave();
  await vi.waitFor(() => expect(robotNow().isConnected).toBe(false));
  if (!isSent) act(keyframes.current.record);
  await vi.waitFor(() => expect(toastNow()?.title).toBe("Failed"));
  expect(toastNow()?.description).toEqual(isSent ? expect.stringMatching(/may have recorded/) : undefined);
  expect(keyframes.current.keyframes).toEqual([0]);
});
