import { createFlow, pause } from "@/core/flow";
import { type Mission, forget, giveUp, lookAfter } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";
import { leaveRobot, letNextWait, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { dropRoute } from "@/robot-controls/run/dropTask";
import { isLimp, type Reply, robotApi, robotNow } from "@/robot-link";

import { succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { heedWay } from "./heedWay";
import {
  atRest,
  atStart,
  goingOn,
  isAtRest,
  isOnItsWay,
  LATE_MS,
  type RouteRunStore,
  settingOff,
  toWalk,
} from "./routeRunStore";

const LOOK_MS = 1_000;
const START_DELAY_MS = 500;

/** Sends the robot on its way, has it wait, and stops it. The tour is a mission until the robot rests. */
export function createDriving(run: RouteRunStore, id: string) {
  const mission: Mission = {
    kind: "route",
    stage: "over",
    async look(step) {
      // A robot that lies stopped would walk on once it stands again.
      if (robotNow().hasReported && isLimp(robotNow())) giveUp(mission, "exit");
      if (mayBegin(toWalk)) waitAgain();
      // The robot has agreed to stop, and stands. What it walks once the link is back is another tour.
      if (!robotNow().isConnected && !isOnItsWay(run.now()) && !isLimp(robotNow())) return "over";
      if (run.isFollowed()) return "running";
      const account = await step(succeed(robotApi.until(step).requestSystemStatus()).catch(() => undefined));
      if (account) heedWay(run, id, account);
      return "running";
    },
    lookAgainMs: LOOK_MS,
    drop: dropRoute,
    isWaiting: () => run.now().stage === "paused",
    onGivenUp(why) {
      letNextWait(untilItStands);
      // The robot has been told of all other ends already.
      if (why === "taken" || why === "limp") return cancel();
      if (why !== "stop") return;
      run.overtake();
      run.set(atStart);
    },
    onOver() {
      if (isAtRest(run.now())) return;
      run.overtake();
      run.set(atRest);
    },
  };
  // Another tablet may send the robot off, too.
  run.store.subscribe((now) => {
    if (isAtRest(now) === (mission.stage === "over")) return;
    if (isAtRest(now)) return forget("route");
    mission.stage = "running";
    lookAfter(mission);
  });

  /** Resolves once it does: it needs a moment for that. One that says nothing of its way keeps nobody waiting. */
  async function untilItStands(): Promise<void> {
    await pause(LOOK_MS);
    const account = await succeed(robotApi.requestSystemStatus()).catch(() => undefined);
    if (account?.process_status !== NAVIGATING) return;
    // By now, it may be the route of another tablet.
    dropRoute();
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
        run.set({ isUnknown: true });
        return run.fail("command", "executionFailed");
      }
      run.mend("command");
      run.overtake();
      run.set(atStart);
      await step(pause(START_DELAY_MS));
      // What is still asked of the last tour would end this one.
      forget("route");
      const reply = unlessPaused(robot.requestStartTask(0, LATE_MS));
      // The robot may walk before it answers, and also if it never does.
      run.set(settingOff);
      void run.command(reply, {
        done: { status: "inProgress" },
        tip: "startTaskSuccess",
        next: leaveToItself,
        refused: { stage: "ready", isUnknown: true, echoes: 0 },
        isSeen: () => run.now().hasSetOff,
      });
    });
  async function leaveToItself() {
    try {
      await succeed(robotApi.until(run.visit).requestSetControlMode(false));
      run.tip("setControlModeSuccess");
    } catch {
      if (run.isFollowed()) run.fail("command", "setControlModeFailed");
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
    mission.givenUp = undefined;
    run.set(goingOn);
    const outcomes = { tip: "resumeTaskSuccess", refused: { stage: "paused" } } as const;
    void run.command(reply, { done: { status: "inProgress" }, ...outcomes });
  }
  const cancel = () =>
    void run.command(robotApi.requestCancelNavi(LATE_MS), {
      done: atStart,
      tip: "stopTaskSuccess",
      isStop: true,
      isSeen: () => !isOnItsWay(run.now()),
    });
  function stop() {
    // A start may be about to go out, or the robot about to begin.
    leaveRobot();
    giveUp(mission, "exit");
    cancel();
  }
  return { start, pause: pauseTask, resume, stop };
}
