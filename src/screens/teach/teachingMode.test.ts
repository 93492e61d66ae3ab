import { act, renderHook } from "@testing-library/react";
import { afterAll, expect, test, vi } from "vitest";

import { type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

import { speedUpTime } from "../../../vitest.speedUpTime";
import { useTeaching } from "./useTeaching";

speedUpTime();
const { robot, stop }: Simulated = await startSimulated();
afterAll(() => stop());

test("if the robot refuses to leave the teaching mode and to start again, it leaves the mode when the screen closes", async () => {
  const first = renderHook(useTeaching);
  act(first.result.current.start);
  await vi.waitFor(() => expect(first.result.current.phase).toBe("teaching"));
  await until(useRobotStore, (state) => state.robot.robotStatus === "Teaching");
  robot.answer("request_stop_teaching", { result: "fail" });
  robot.answer("request_start_teaching", { result: "fail", message: "Already teaching" });
  first.unmount();
  const { result, unmount } = renderHook(useTeaching);
  act(result.current.start);
  await vi.waitFor(() => expect(toastNow()).toBe("Already teaching"));
  robot.recover("request_stop_teaching");
  unmount();
  await vi.waitFor(() => expect(robot.state.robot_status).toBe("Walk"));
});
