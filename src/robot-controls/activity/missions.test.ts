import { afterEach, expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

import { exitRun } from "../run/runs";
import { stopRobot } from "../stop/stopRobot";
import { isStop } from "./hold";
import { type Mission, forgetMission, type CancelReason, trackMission } from "./missions";
import { hasStopSlider, waitForStatus, robot, stopByGamepad, startJob } from "./simulated";
import { endPreparingJob, takeAtOnce } from "./takeRobot";
import { isInUse, useActivity } from "./useActivity";

/** Starts a mission. It lasts until the test changes `now.stage`. */
function startMission(isWaiting = false) {
  const now = { stage: "running" as Mission["stage"] | undefined };
  const mission = {
    ...({ kind: "task", stage: "pending", pollMs: 100 } as const),
    ...{ readStage: async () => now.stage, cancelOnRobot: vi.fn(), isWaiting: () => isWaiting },
  };
  trackMission(mission);
  return { now, mission: mission as typeof mission & Mission };
}
afterEach(() => forgetMission("task"));

test.each<[string, CancelReason | undefined, () => unknown]>([
  ["a stop", "stop", stopRobot],
  ["a stop at its gamepad", "limp", stopByGamepad],
  ["an exit", "exit", exitRun],
  ["the next job", "taken", () => void startJob()],
  ["driving with the pads", "taken", () => takeAtOnce().end("over")],
  ["leaving the screen", undefined, endPreparingJob],
  ["a lost link", undefined, () => robot.drop()],
])("after %s, the robot is told to end its mission until it obeys: %s", async (_, why, end) => {
  const { now, mission } = startMission();
  await end();
  await vi.waitFor(() => expect(mission.cancelReason).toBe(why));
  await pause(1_000);
  expect([mission.cancelOnRobot.mock.calls.length > 3, hasStopSlider()]).toEqual([!!why, true]);
  now.stage = "over";
  await pause(200);
  mission.cancelOnRobot.mockClear();
  await pause(300);
  expect(mission.cancelOnRobot).not.toHaveBeenCalled();
});

test.each<[string, () => unknown, number, boolean]>([
  ["a stop and a short gap in the link, the robot is stopped again if it is up", stopRobot, 3_000, true],
  ["a stop at its gamepad and a short gap, the robot is stopped again if it is up", stopByGamepad, 3_000, true],
  ["a stop and a gap in which a person may have helped the robot up, its mission continues", stopRobot, 15_000, false],
])("after %s", async (_, stop, gapMs, isStoppedAgain) => {
  const { now, mission } = startMission();
  await stop();
  await waitForStatus("Damped");
  robot.leave();
  await until(useRobotStore, (state) => !state.robot.isConnected);
  robot.state.robot_status = "Walk";
  // The mission has no stage, so only the robot's report can show that the robot has got up.
  now.stage = undefined;
  await pause(gapMs);
  mission.cancelOnRobot.mockClear();
  robot.comeBack();
  await waitForStatus("Walk");
  await pause(1_000);
  expect(isStop(mission.cancelOnRobot.mock.calls[0]?.[0])).toBe(isStoppedAgain);
});

test("an exit that was lost with the link is repeated, however long the gap was", async () => {
  const { mission } = startMission();
  await exitRun();
  robot.leave();
  await pause(15_000);
  mission.cancelOnRobot.mockClear();
  robot.comeBack();
  await vi.waitFor(() => expect(mission.cancelOnRobot).toHaveBeenCalledWith("exit"));
});

test("a cancelled mission is over in the end if the robot no longer says whether it is still on it", async () => {
  const { now, mission } = startMission();
  now.stage = undefined;
  await pause(40_000);
  expect(mission.stage).not.toBe("over");
  void startJob();
  await vi.waitFor(() => expect(mission.stage).toBe("over"), 40_000);
  const { onEnd } = await startJob();
  expect(onEnd).not.toHaveBeenCalled();
});

test("a paused robot can be driven with the pads; any other job ends its mission", async () => {
  const { mission } = startMission(true);
  takeAtOnce().end("over");
  expect([mission.cancelReason, isInUse(useActivity.getState())]).toEqual([undefined, true]);
  void startJob();
  expect(mission.cancelReason).toBe("taken");
});
