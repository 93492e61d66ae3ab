import { createFlow, pause } from "@/core/flow";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { robotApi } from "@/robot-link";

import { succeed } from "../answers";
import { type Commands, LATE_MS } from "./createCommands";
import type { RouteRunStore } from "./routeRunStore";

const START_DELAY_MS = 500;

/** Sends the robot on its way, lets it wait, and stops it. */
export function createDriving(run: RouteRunStore, { command, overtake }: Commands, onStartRefused: () => void) {
  const starting = createFlow();

  /** Only the answer to its own request leads on to the start, and only once. */
  const start = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step));
      try {
        await step(succeed(robotApi.until(step).requestCancelNavi()));
      } catch {
        run.trouble("command");
        run.tip("executionFailed");
        return onStartRefused();
      }
      run.mend("command");
      overtake();
      run.set({ stage: "ready", status: "waitingStart" });
      await step(pause(START_DELAY_MS));
      const reply = robot.requestStartTask(0, LATE_MS);
      // The robot may walk before it answers, and also if it never does.
      run.set({ stage: "running" });
      void command(reply, {
        onDone() {
          run.set({ status: "inProgress" });
          if (!run.isFollowed()) return;
          run.tip("startTaskSuccess");
          void leaveToItself();
        },
        onRefused() {
          run.set({ stage: "ready" });
          onStartRefused();
        },
      });
    });
  async function leaveToItself() {
    try {
      await succeed(robotApi.until(run.visit).requestSetControlMode(false));
      run.tip("setControlModeSuccess");
    } catch {
      if (!run.isFollowed()) return;
      run.trouble("command");
      run.tip("setControlModeFailed");
    }
  }
  const pauseTask = () =>
    void command(robotApi.requestPauseTask(LATE_MS), {
      isStop: true,
      onDone() {
        run.set({ stage: "paused", status: "paused" });
        run.tip("pauseTaskSuccess");
      },
    });
  const resume = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step));
      const reply = robot.requestContinueTask(LATE_MS);
      run.set({ stage: "running" });
      void command(reply, {
        onDone() {
          run.set({ status: "inProgress" });
          if (run.isFollowed()) run.tip("resumeTaskSuccess");
        },
        onRefused: () => run.set({ stage: "paused" }),
      });
    });
  function stop() {
    starting.stop();
    void command(robotApi.requestCancelNavi(LATE_MS), {
      isStop: true,
      onDone() {
        run.set({ stage: "ready", status: "waitingStart" });
        run.tip("stopTaskSuccess");
      },
    });
  }
  return { start, callOffStart: starting.stop, pause: pauseTask, resume, stop };
}
