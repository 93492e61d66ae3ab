import { createFlow, pause } from "@/core/flow";
import { type Mission, forgetMission, cancelMission, trackMission } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";
import { leaveRobot, delayNextHold, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { cancelRoute } from "@/robot-controls/run/cancelTask";
import { isLimp, type Reply, robotApi, robotNow } from "@/robot-link";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { applyNavStatus } from "./applyNavStatus";
import {
  endedState,
  readyState,
  walkingState,
  isOver,
  isUnderWay,
  LATE_MS,
  type RouteRunStore,
  startingState,
  routeStarts,
} from "./routeRunStore";

const LOOK_MS = 1_000;
const START_DELAY_MS = 500;

/** Sends the robot on its way, has it wait, and stops it. The tour is a mission until the robot rests. */
export function createDriving(run: RouteRunStore, id: string) {
  const mission: Mission = {
    kind: "route",
    stage: "over",
    async readStage(step) {
      // A robot that lies stopped would walk on once it stands again.
      if (robotNow().hasReported && isLimp(robotNow())) cancelMission(mission, "exit");
      if (mayBegin(routeStarts)) waitAgain();
      // The robot has agreed to stop, and stands. What it walks once the link is back is another tour.
      if (!robotNow().isConnected && !isUnderWay(run.now()) && !isLimp(robotNow())) return "over";
      if (run.isOnScreen()) return "running";
      const account = await step(succeed(robotApi.until(step).requestSystemStatus()).catch(() => undefined));
      if (account) applyNavStatus(run, id, account);
      return "running";
    },
    pollMs: LOOK_MS,
    cancelOnRobot: cancelRoute,
    isWaiting: () => run.now().stage === "paused",
    onCancelled(why) {
      delayNextHold(untilItStands);
      // The robot has been told of all other ends already.
      if (why === "taken" || why === "limp") return cancel();
      if (why !== "stop") return;
      run.ignoreEarlierAnswers();
      run.set(readyState);
    },
    onOver() {
      if (isOver(run.now())) return;
      run.ignoreEarlierAnswers();
      run.set(endedState);
    },
  };
  // Another tablet may send the robot off, too.
  run.store.subscribe((now) => {
    if (isOver(now) === (mission.stage === "over")) return;
    if (isOver(now)) return forgetMission("route");
    mission.stage = "running";
    trackMission(mission);
  });

  /** Resolves once it does: it needs a moment for that. One that says nothing of its way keeps nobody waiting. */
  async function untilItStands(): Promise<void> {
    await pause(LOOK_MS);
    const account = await succeed(robotApi.requestSystemStatus()).catch(() => undefined);
    if (account?.process_status !== NAVIGATING) return;
    // By now, it may be the route of another tablet.
    cancelRoute();
    return untilItStands();
  }

  const starting = createFlow();
  /** Only the answer to its own request leads on to the start, and only once. */
  const start = () =>
    starting.run(async (step) => {
      const { robot } = await step(takeRobot(step));
      try {
        await step(succeed(robotApi.until(step).requestCancelNavi()));
      } catch {
        run.set({ isUnconfirmed: true });
        return run.fail("command", "executionFailed");
      }
      run.clearTroubles("command");
      run.ignoreEarlierAnswers();
      run.set(readyState);
      await step(pause(START_DELAY_MS));
      // What is still asked of the last tour would end this one.
      forgetMission("route");
      const reply = unlessPaused(robot.requestStartTask(0, LATE_MS));
      // The robot may walk before it answers, and also if it never does.
      run.set(startingState);
      void run.command(reply, {
        done: { status: "inProgress" },
        tip: "startTaskSuccess",
        next: leaveToItself,
        refused: { stage: "ready", isUnconfirmed: true, staleReports: 0 },
        isSeen: () => run.now().hasStarted,
      });
    });
  async function leaveToItself() {
    try {
      await succeed(robotApi.until(run.visit).requestSetControlMode(false));
      run.tip("setControlModeSuccess");
    } catch {
      if (run.isOnScreen()) run.fail("command", "setControlModeFailed");
    }
  }
  const pauseTask = () =>
    void run.command(robotApi.requestPauseTask(LATE_MS), {
      done: { stage: "paused", status: "paused" },
      tip: "pauseTaskSuccess",
      isStop: true,
    });
  /** A robot that begins to walk only after it was told to wait is told again. */
  function waitAgain() {
    if (run.now().stage === "paused") robotApi.requestPauseTask(LATE_MS).catch(() => {});
  }
  function unlessPaused(reply: Promise<Reply>) {
    reply.then(waitAgain, () => {});
    return reply;
  }
  function resume() {
    const hold = takeAtOnce();
    const reply = unlessPaused(hold.robot.requestContinueTask(LATE_MS));
    hold.end("over");
    // The user has changed their mind about a stop that the robot has not obeyed.
    mission.cancelReason = undefined;
    run.set(walkingState);
    const outcomes = { tip: "resumeTaskSuccess", refused: { stage: "paused" } } as const;
    void run.command(reply, { done: { status: "inProgress" }, ...outcomes });
  }
  const cancel = () =>
    void run.command(robotApi.requestCancelNavi(LATE_MS), {
      done: readyState,
      tip: "stopTaskSuccess",
      isStop: true,
      isSeen: () => !isUnderWay(run.now()),
    });
  function stop() {
    // A start may be about to go out, or the robot about to begin.
    leaveRobot();
    cancelMission(mission, "exit");
    cancel();
  }
  return { start, pause: pauseTask, resume, stop };
}
