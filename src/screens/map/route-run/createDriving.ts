import { createFlow, pause } from "@/core/flow";
import { cancelMission, forgetMission } from "@/robot-controls/hand/missions";
import { leaveRobot, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { type Reply, robotApi } from "@/robot-link";

import { requireSuccess } from "../answers";
import { cancelTour, createRouteMission, pauseAgain } from "./routeMission";
import { LATE_MS, type RouteRunStore, underWay } from "./routeRunStore";

/** In milliseconds: the robot needs this pause between the end of the last tour and the start of the next one. */
const START_DELAY_MS = 500;

/**
 * The actions for the buttons of a tour: start, pause, resume and stop. `isReplaced` tells from the robot's status
 * whether another map or route was loaded.
 */
export function createDriving(
  run: RouteRunStore,
  id: string,
  isReplaced: (status: Record<string, unknown>) => boolean,
) {
  const mission = createRouteMission(run, id);

  const starting = createFlow();
  const start = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step));
      try {
        await step(requireSuccess(robotApi.boundTo(step).requestCancelNavi()));
        run.ignoreEarlierAnswers();
        run.enter("ending", underWay);
        await step(pause(START_DELAY_MS));
        // If another route is loaded, the robot would walk that one. The next poll closes this screen.
        if (isReplaced(await step(requireSuccess(robotApi.boundTo(step).requestSystemStatus())))) return;
      } catch {
        run.set({ mayBeLost: true });
        return run.fail("command", "executionFailed");
      }
      run.clearTroubles("command");
      // Without this, the app could cancel the last tour once more, and end the new one with it.
      forgetMission("route");
      const reply = pauseAgainAfter(robot.requestStartTask(0, LATE_MS));
      // Set before the answer: the robot may start to walk earlier, or never answer.
      run.enter("starting");
      void run.command(reply, {
        tip: "startTaskSuccess",
        next: setAutomaticMode,
        refused() {
          run.enter("ready", ["starting"]);
          run.set({ mayBeLost: true });
        },
        isSeen: () => run.now().stage !== "starting",
      });
    });
  async function setAutomaticMode() {
    try {
      await requireSuccess(robotApi.boundTo(run.visit).requestSetControlMode(false));
      run.tip("setControlModeSuccess");
    } catch {
      if (run.isOnScreen()) run.fail("command", "setControlModeFailed");
    }
  }

  const pauseTour = () =>
    void run.command(robotApi.requestPauseTask(LATE_MS), {
      done: () => run.enter("paused", underWay),
      tip: "pauseTaskSuccess",
      stopsRobot: true,
    });
  function pauseAgainAfter(reply: Promise<Reply>) {
    const again = () => pauseAgain(run);
    reply.then(again, () => {});
    return reply;
  }

  function resume() {
    const hold = takeAtOnce();
    const reply = pauseAgainAfter(hold.robot.requestContinueTask(LATE_MS));
    hold.end("over");
    // The user may have pressed Stop before, and the robot has not obeyed. Now the tour is wanted again.
    mission.cancelReason = undefined;
    // The robot refuses if another tablet has ended the tour. So after a refusal, the tour is over once the robot has
    // stood for `LONGEST_STAY`, as if it were not paused.
    const { stage, reports } = run.now();
    const refused = () => run.now().stage === "running" && run.set({ stage, reports, lastWalking: reports });
    run.enter("running");
    void run.command(reply, { tip: "resumeTaskSuccess", refused });
  }

  function stop() {
    // The tour may be about to start.
    leaveRobot();
    cancelMission(mission, "exit");
    cancelTour(run);
  }

  return { start, pause: pauseTour, resume, stop };
}
