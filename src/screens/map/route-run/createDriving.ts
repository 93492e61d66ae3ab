import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { atNextHold, type Hold, type Job } from "@/robot-controls/hand/hold";
import { leaveRobot, letNextWait, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { isFree, useHand } from "@/robot-controls/hand/useHand";
import { dropRoute } from "@/robot-controls/run/dropTask";
import { useStops } from "@/robot-controls/stop/stops";
import { needStop } from "@/robot-controls/stop/needStop";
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
} from "./routeRunStore";

const LOOK_MS = 1_000;
const START_DELAY_MS = 500;
/** For so many looks, a robot may yet begin to walk: until it has answered, and after that. */
const LATE_LOOKS = { unanswered: 10, answered: 2 };

/** Each ends a tour whose robot is still looked after. */
const escorts = new Set<() => void>();

/**
 * Sends the robot on its way, lets it wait, and stops it. It is in hand from its start until it has told that it rests,
 * wherever the user goes meanwhile.
 */
export function createDriving(run: RouteRunStore, id: string) {
  const escort = createFlow((isRunning) => {
    escorts[isRunning ? "add" : "delete"](giveWay);
    if (!isRunning) setTimeout(beThere);
  });
  /** Also when another tablet sends the robot off. */
  function beThere() {
    if (escorts.has(giveWay) || isAtRest(run.now())) return;
    escort.run((step) => {
      endHeeding = atNextHold(() => isOnItsWay(run.now()) && job.onEnd?.("taken", true));
      step.atEnd(endHeeding);
      return accompany(step);
    });
  }
  let endHeeding = () => {};
  /** To the next tour: what this one still asks of the robot would end it. */
  function giveWay() {
    run.overtake();
    run.set(atRest);
    escort.stop();
  }
  run.store.subscribe(beThere);

  const job: Job = {
    isFollowed: true,
    isWaiting: () => run.now().stage === "paused",
    onEnd(ending, isAsked) {
      if (!isAsked || ending === "over" || isAtRest(run.now())) return;
      run.set({ isDropped: true });
      if (ending !== "lost") letNextWait(untilItStands);
      // Whoever takes the robot ends its route, and so does a stop that the app has not given. One that has agreed to that
      // may walk on, and is told again.
      if (ending === "taken" || ending === "limp") return stop();
      run.overtake();
      // Another robot walks no route, and would only fall.
      run.set(ending === "lost" ? atRest : atStart);
    },
  };
  /** Resolves once it does: it needs a moment for that. One that says nothing of its way keeps nobody waiting. */
  async function untilItStands(): Promise<void> {
    await pause(LOOK_MS);
    const account = await succeed(robotApi.requestSystemStatus()).catch(() => undefined);
    if (account?.process_status !== NAVIGATING) return;
    // By now, it may be the route of another tablet.
    dropRoute();
    return untilItStands();
  }
  let hold: Hold | undefined;
  /** A robot that is on its way already. */
  function take() {
    endHeeding();
    hold?.end("over");
    return (hold = takeAtOnce({ ...job, hasBegun: true }));
  }

  async function accompany(step: Step) {
    step.atEnd(needStop());
    step.atEnd(() => hold?.end("over"));
    // What a slide has taken from the robot, it does no more, even if it has refused the rest.
    step.atEnd(
      useStops.subscribe(({ unanswered }, before) => {
        if (unanswered > before.unanswered) run.set({ isDropped: true });
      }),
    );
    for (;;) {
      if (robotNow().hasReported && isLimp(robotNow())) run.set({ isDropped: true });
      // It would walk on once it stands again, or while it does something else.
      if (run.now().isDropped) dropRoute();
      else if (isOnItsWay(run.now()) && isFree(useHand.getState())) take();
      if (walk.lateLooks-- > 0) waitAgain();
      if (await step(until(run.store, isAtRest, LOOK_MS))) return;
      // It has agreed to stop, and stands: what it walks once the link is back, is another tour.
      if (!robotNow().isConnected && !isOnItsWay(run.now()) && !isLimp(robotNow())) return run.set({ echoes: 0 });
      if (run.isFollowed()) continue;
      const account = await step(succeed(robotApi.until(step).requestSystemStatus()).catch(() => undefined));
      if (account) heedWay(run, id, account);
    }
  }

  /** Only the answer to its own request leads on to the start, and only once. */
  const start = () =>
    escort.run(async (step) => {
      const { robot } = (hold = await step(takeRobot(step, job)));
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
      for (const end of escorts) if (end !== giveWay) end();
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
      await step(accompany(step));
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
  /** The last order to walk: if the robot begins only after it was told to wait, it is told again. */
  let walk = { lateLooks: 0 };
  function waitAgain() {
    if (run.now().stage === "paused") robotApi.requestPauseTask(LATE_MS).catch(() => {});
  }
  function unlessPaused(reply: Promise<Reply>) {
    const order = (walk = { lateLooks: LATE_LOOKS.unanswered });
    const heed = () => {
      order.lateLooks = LATE_LOOKS.answered;
      waitAgain();
    };
    reply.then(heed, () => {});
    return reply;
  }
  function resume() {
    const reply = unlessPaused(take().robot.requestContinueTask(LATE_MS));
    run.set(goingOn);
    const outcomes = { tip: "resumeTaskSuccess", refused: { stage: "paused" } } as const;
    void run.command(reply, { done: { status: "inProgress" }, ...outcomes });
  }
  function stop() {
    // A start may be about to go out, or the robot about to begin.
    leaveRobot();
    run.set({ isDropped: true });
    void run.command(robotApi.requestCancelNavi(LATE_MS), {
      done: atStart,
      tip: "stopTaskSuccess",
      isStop: true,
      isSeen: () => !isOnItsWay(run.now()),
    });
  }
  return { start, pause: pauseTask, resume, stop };
}
