import { pause } from "@/core/flow";
import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { robotApi } from "@/robot-link";

import { succeed } from "../answers";
import { type Commands, LATE_MS } from "./createCommands";
import { createEscort } from "./createEscort";
import { atStart, goingOn, type RouteRunStore } from "./routeRunStore";

const START_DELAY_MS = 500;

/** Sends the robot on its way, lets it wait, and stops it. */
export function createDriving(
  run: RouteRunStore,
  id: string,
  { command, overtake }: Commands,
  onStartRefused: () => void,
) {
  function stop() {
    // A start may be about to go out.
    leaveRobot();
    void command(robotApi.requestCancelNavi(LATE_MS), {
      isStop: true,
      onDone() {
        run.set(atStart);
        run.tip("stopTaskSuccess");
      },
    });
  }
  const escort = createEscort(run, id, { stop, overtake });

  /** Only the answer to its own request leads on to the start, and only once. */
  const start = () =>
    escort.run(async (step) => {
      const { robot } = await step(escort.takeFor(step));
      try {
        await step(succeed(robotApi.until(step).requestCancelNavi()));
      } catch {
        run.trouble("command");
        run.tip("executionFailed");
        return onStartRefused();
      }
      run.mend("command");
      overtake();
      run.set(atStart);
      await step(pause(START_DELAY_MS));
      const reply = robot.requestStartTask(0, LATE_MS);
      // The robot may walk before it answers, and also if it never does.
      run.set({ ...goingOn, hasSetOff: false });
      void command(reply, {
        isSeen: () => run.now().status === "inProgress",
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
      await step(escort.accompany(step));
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
  function resume() {
    const reply = escort.take().robot.requestContinueTask(LATE_MS);
    run.set(goingOn);
    void command(reply, {
      onDone() {
        run.set({ status: "inProgress" });
        if (run.isFollowed()) run.tip("resumeTaskSuccess");
      },
      onRefused: () => run.set({ stage: "paused" }),
    });
  }
  return { start, pause: pauseTask, resume, stop };
}
