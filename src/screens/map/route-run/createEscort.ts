import { createFlow, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { type Hold, type Job, useHand } from "@/robot-controls/hand/hold";
import { useLeaving } from "@/robot-controls/hand/leaveModes";
import { beforeNext, takeAtOnce, takeRobot } from "@/robot-controls/hand/takeRobot";
import { dropRoute } from "@/robot-controls/run/dropTask";
import { useStops } from "@/robot-controls/stop/stops";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { robotApi } from "@/robot-link";

import { succeed } from "../answers";
import type { Commands } from "./createCommands";
import { heedWay } from "./heedWay";
import { atStart, isAtRest, isOnItsWay, type RouteRunStore } from "./routeRunStore";

const LOOK_MS = 1_000;
/** The next job waits no longer for a robot that does not heed the end of its route. */
const PATIENCE_MS = 10_000;

type Means = Pick<Commands, "overtake"> & { stop(): void };

/** Has the robot in hand from its start until it has told that it rests, wherever the user goes meanwhile. */
export function createEscort(run: RouteRunStore, id: string, { stop, overtake }: Means) {
  let isThere = false;
  const flow = createFlow((isRunning) => {
    isThere = isRunning;
    if (!isRunning) setTimeout(beThere);
  });
  /** Also when another tablet sends the robot off. */
  function beThere() {
    if (!isThere && !isAtRest(run.now())) flow.run(accompany);
  }
  run.store.subscribe(beThere);

  const job: Job = {
    isFollowed: true,
    isWaiting: () => run.now().stage === "paused",
    onEnd(ending, isAsked) {
      if (!isAsked || ending === "over" || !isOnItsWay(run.now().stage)) return;
      run.set({ isDropped: true });
      // Whoever takes the robot ends its route, and so does a stop that the app has not given.
      if (ending === "taken" || ending === "limp") {
        stop();
        return void beforeNext(until(run.store, ({ stage }) => !isOnItsWay(stage), PATIENCE_MS));
      }
      overtake();
      // Another robot walks no route, and would only fall.
      run.set(ending === "lost" ? { ...atStart, mayWalk: false } : atStart);
    },
  };
  let own: Hold | undefined;
  /** A robot that is on its way already. */
  function take() {
    own?.end("over");
    return (own = takeAtOnce({ ...job, hasBegun: true }));
  }

  async function accompany(step: Step) {
    step.atEnd(needStop());
    step.atEnd(() => own?.end("over"));
    // What a slide has taken from the robot, it does no more, even if it has refused the rest.
    const heedSlides = (now: { unanswered: number }, before: { unanswered: number }) =>
      void (now.unanswered > before.unanswered && run.set({ isDropped: true }));
    step.atEnd(useStops.subscribe(heedSlides));
    for (;;) {
      const { stage, isDropped } = run.now();
      const isFree = !useHand.getState().hold && !useLeaving.getState().isLeaving;
      // It would walk on once it stands again, or while it does something else.
      if (isDropped) dropRoute();
      else if (isOnItsWay(stage) && isFree) take();
      if (await step(until(run.store, isAtRest, LOOK_MS))) return;
      if (run.isFollowed()) continue;
      const account = await step(succeed(robotApi.until(step).requestSystemStatus()).catch(() => undefined));
      if (account) heedWay(run, id, account);
    }
  }

  return {
    run: flow.run,
    accompany,
    take,
    /** For one that has yet to set off. */
    async takeFor(step: Step) {
      own = await step(takeRobot(step, job));
      return own;
    },
  };
}
