import { afterEach, beforeEach, vi } from "vitest";

import { createFlow, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { useMoving } from "@/robot-link/linkEnd";

import { type SimulatedRobot, startRobot } from "../../../simulator/robot/robot";
import { speedUpTime } from "../../../vitest.speedUpTime";
import { useStops } from "../stop/stops";
import type { Hold } from "./hold";
import { endPreparingJob, takeRobot } from "./takeRobot";
import { useActivity } from "./useActivity";

speedUpTime();
export let robot: SimulatedRobot;
beforeEach(async () => {
  robot = await startRobot("localhost", 0);
  robot.change({ tempo: 10, postureMs: 50 });
  link.connect(`ws://localhost:${robot.port}`);
  await waitForStatus("Walk");
});
afterEach(async () => {
  endPreparingJob();
  link.disconnect();
  robot.stop();
  useStops.setState({ isDialogOpen: false });
  useActivity.setState({ orders: [] });
  window.dispatchEvent(new Event("focus"));
});

export const waitForStatus = (wanted: string) => until(useRobotStore, (state) => state.robot.robotStatus === wanted);
export const receivedTitles = () => robot.received.map(({ title }) => title.replace("request_", ""));
export const hasStopSlider = () => useMoving.getState().isMoving;

/** Starts a job that takes the robot, runs `first`, and then lasts until something ends it. */
export async function startJob(first: (hold: Hold) => Promise<unknown> = async () => {}) {
  const onEnd = vi.fn();
  const flow = createFlow();
  const hold = await new Promise<Hold>((resolve) =>
    flow.run(async (step: Step) => {
      const hold = await step(takeRobot(step, { onEnd }));
      first(hold).catch(() => {});
      resolve(hold);
      await step(new Promise(() => {}));
    }),
  );
  return { hold, onEnd, end: flow.stop };
}

export type StartedJob = Awaited<ReturnType<typeof startJob>>;
export const dance = (hold: Hold) => hold.into("dance").requestSetMotionEngine(1);
export const goLimp = (robot_status: "Damped" | "ZeroTorque") => {
  robot.change({ robot_status });
  return waitForStatus(robot_status);
};
export const stopByGamepad = () => goLimp("Damped");
/** What the robot reports during a dance. */
export const dancing = { robot_status: "Menu", current_state: "Menu", controller_sequence_state: "running" };
