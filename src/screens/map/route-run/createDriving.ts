import { createFlow, pause } from "@/core/flow";
import { cancelMission, currentMission } from "@/robot-controls/activity/missions";
import { leaveRobot, takeAtOnce, takeRobot } from "@/robot-controls/activity/takeRobot";
import { type Reply, robotApi } from "@/robot-link";

import { requireSuccess } from "../answers";
import { pauseAgain, trackTour } from "./routeMission";
import { type RouteRunStore, underWay } from "./routeRunStore";

/** In milliseconds: the robot needs this pause between the end of the last tour and the start of the next one. */
const START_DELAY_MS = 500;
/** In milliseconds. The answer to a command of the user counts, however late it is. */
const NO_LIMIT = 10_000_000;

/** The actions for the buttons of a tour. */
export function createDriving(run: RouteRunStore) {
  const starting = createFlow();
  const start = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step));
      try {
        await step(requireSuccess(robotApi.boundTo(step).requestCancelNavi()));
      } catch {
        return run.fail("command", "executionFailed");
      }
      run.clearTroubles("command");
      run.enter("ready");
      await step(pause(START_DELAY_MS));
      // Until it sets off, the robot reports the guide points of its last tour.
      run.set(({ passed, stalePassed }) => ({ stalePassed: stalePassed ?? JSON.stringify(passed) }));
      const reply = robot.requestStartTask(0, NO_LIMIT);
      // Pause and Stop appear at once, since the robot may start to walk before it answers.
      trackTour(run);
      // After a refusal, the robot is prepared again, since it may have lost its position.
      void run.command(reply, { tip: "startTaskSuccess", refused: () => run.enter("locating") });
      pauseAgainAfter(reply);
      requireSuccess(reply).then(setAutomaticMode, () => {});
    });
  async function setAutomaticMode() {
    const mission = currentMission("route");
    if (!mission || mission.cancelReason) return;
    try {
      await requireSuccess(robotApi.boundTo(run.visit).requestSetControlMode(false));
      run.tip("setControlModeSuccess");
    } catch {
      run.fail("command", "setControlModeFailed");
    }
  }

  const pauseAgainAfter = (reply: Promise<Reply>) =>
    void reply.then(
      () => pauseAgain(run),
      () => {},
    );
  const pauseTour = () =>
    void run.command(robotApi.requestPauseTask(NO_LIMIT), {
      tip: "pauseTaskSuccess",
      done: () => run.enter("paused", underWay),
    });

  function resume() {
    const hold = takeAtOnce();
    const reply = hold.robot.requestContinueTask(NO_LIMIT);
    hold.end("over");
    // If the user has pressed Stop before, and the robot has not obeyed, the app no longer repeats that.
    const mission = currentMission("route");
    if (mission) mission.cancelReason = undefined;
    run.enter("running");
    void run.command(reply, { tip: "resumeTaskSuccess", refused: () => run.enter("paused", ["running"]) });
    pauseAgainAfter(reply);
  }

  function stop() {
    // The tour may be about to start.
    leaveRobot();
    // The app repeats the command until the robot stands.
    const mission = currentMission("route");
    if (mission) cancelMission(mission, "exit");
    void run.command(robotApi.requestCancelNavi(NO_LIMIT), {
      tip: "stopTaskSuccess",
      done: () => run.enter("ready", underWay),
    });
  }

  return { start, pause: pauseTour, resume, stop };
}
