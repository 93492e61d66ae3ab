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
  toastApi.close();
  robot = await startRobot("localhost", 0);
  link.connect(`ws://localhost:${robot.port}`);
  await vi.waitFor(() => expect(robotNow().robotStatus).toBe("Walk"));
});
afterEach(() => {
  link.disconnect();
  robot.stop();
});

const toast = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));

test("a recorded pose is part of the recording, and its time is the whole second under the mark", async () => {
  robot.answer("request_record_keyframe", { result: "success" });
  const { result: view } = renderHook(() => useKeyframes(useSharedValue(2.996), onFinish));
  act(view.current.finish);
  await toast("Record at least one keyframe");
  act(view.current.record);
  expect(view.current.isRecording).toBe(true);
  await toast("Frame saved");
  act(view.current.finish);
  expect(onFinish).toHaveBeenCalledExactlyOnceWith(["0.00", "3.00", "5.00"]);
});

test.each(["refuses", "is out of reach"])("a pose is not part of the recording if the robot %s", async (how) => {
  robot.answer("request_record_keyframe", how === "refuses" ? { result: "fail", message: "Not now" } : undefined);
  const { result: view } = renderHook(() => useKeyframes(useSharedValue(3), onFinish));
  act(view.current.record);
  if (how === "is out of reach") robot.leave();
  await toast("Failed");
  await vi.waitFor(() => expect(view.current).toMatchObject({ keyframes: [0], isRecording: false }));
});
