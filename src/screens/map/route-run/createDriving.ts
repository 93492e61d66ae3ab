import { createFlow, pause } from "@/core/flow";
import { cancelMission, currentMission, keepMission } from "@/robot-controls/activity/missions";
import { endPreparingJob, takeAtOnce, takeRobot } from "@/robot-controls/activity/takeRobot";
import { isSuccess, robotApi } from "@/robot-link";

import { ignorePreviousTour } from "./applyNavStatus";
import { trackTour } from "./routeMission";
import { type RouteRunStore, stagesUnderWay } from "./routeRunStore";

/** In milliseconds: the robot needs this pause between the end of a tour and the start of the next one. */
const START_DELAY_MS = 500;
/** In milliseconds. The answer to a command of the user counts, however late it is. */
const NO_LIMIT = 10_000_000;
/** Each tour starts at the first guide point of its route. */
const FIRST_POINT = 0;

/** The actions for the buttons of a tour. */
export function createDriving(run: RouteRunStore) {
  const starting = createFlow();
  const start = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step, { outlivesHold: true }));
      const ending = robotApi.boundTo(step).requestCancelNavi();
      const hasEnded = await step(ending.then(({ data }) => isSuccess(data)).catch(() => false));
      run.set({ hasFailed: !hasEnded });
      if (!hasEnded) return run.tip("executionFailed");
      run.enter("ready");
      await step(pause(START_DELAY_MS));
      ignorePreviousTour(run);
      const reply = robot.requestStartTask(FIRST_POINT, NO_LIMIT);
      // "Stop" appears at once, since the robot may start to walk before it answers.
      trackTour(run);
      const hasStarted = await step(run.command(reply, "startTaskSuccess"));
      // Without an answer, the robot may be on its tour.
      if (hasStarted === false) run.enter("ready", stagesUnderWay);
      const mission = currentMission("route");
      if (!hasStarted || !mission || mission.cancelReason) return;
      // `false`: from here, the robot walks by itself. Before, it may have been driven by hand.
      const switching = robotApi.boundTo(step).requestSetControlMode(false);
      await step(run.command(switching, "setControlModeSuccess", "setControlModeFailed"));
    });

  async function pauseTour() {
    if (await run.command(robotApi.requestPauseTask(NO_LIMIT), "pauseTaskSuccess")) run.enter("paused", stagesUnderWay);
  }

  async function resume() {
    const hold = takeAtOnce();
    const reply = hold.robot.requestContinueTask(NO_LIMIT);
    // The robot may have refused to end this tour. From here, the app no longer repeats that.
    keepMission("route");
    if (await run.command(reply, "resumeTaskSuccess")) run.enter("running", stagesUnderWay);
    hold.end("over");
  }

  function stop() {
    starting.stop();
    // Ends driving with the pads.
    endPreparingJob();
    void run.command(robotApi.requestCancelNavi(NO_LIMIT), "stopTaskSuccess");
    // The app repeats the command until the robot reports that it stands. Only then, the tour has ended.
    const mission = currentMission("route");
    if (mission) cancelMission(mission, "exit");
  }

  return { start, pause: pauseTour, resume, stop };
}
