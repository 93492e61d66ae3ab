import { createFlow, pause, type Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { atNextHold, type Job } from "@/robot-controls/hand/hold";
import { leadOut } from "@/robot-controls/hand/leadOut";
import { isRising, modes } from "@/robot-controls/hand/modes";
import { rememberMode } from "@/robot-controls/hand/modesLeft";
import { whileHeard } from "@/robot-controls/hand/orders";
import { takeAtOnce } from "@/robot-controls/hand/takeRobot";
import { isFree, useHand } from "@/robot-controls/hand/useHand";
import { dropTask } from "@/robot-controls/run/dropTask";
import { needStop } from "@/robot-controls/stop/needStop";
import { useStops } from "@/robot-controls/stop/stops";
import { isLimp, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { createSmartTasks, TaskRefusal, tellFailure } from "./smartTasks";
import { changeRun, useTaskRun } from "./useTaskRun";

/** Some robots agree long before they begin, and tell until then how their last run has ended. */
const LATE_MS = 8_000;

const POLL_INTERVAL = 500;
/** A poll that gets no answer makes room for the next one. Shorter ones would not tell that the robot is gone. */
const POLL_PATIENCE = 5_000;

export const goesOn = (state: string) => state === "running" || state === "stopping";
const endings = { success: "success", failed: "error", stopped: "info" } as const;
const isEnding = (state: string): state is keyof typeof endings => Object.hasOwn(endings, state);

/** For a task that the app has not begun, or of which it has lost sight, there is only a stop. */
let isWatching = false;
const watching = createFlow((isRunning) => void (isWatching = isRunning));
export const forgetLast = watching.stop;

/**
 * A timer, the gamepad, another tablet or the app before its restart has begun it: there is a stop on every screen, and
 * whoever takes the robot ends it.
 */
export function heedTask(state: string, done?: number) {
  if (!goesOn(state) || useTaskRun.getState().run || isWatching) return;
  watching.run((step) => follow(step, { ...createWish(), done }));
}

/** `done`: so many stops were done before. One that has come since ends it. */
export async function lookForTask(done?: number) {
  const account = await createSmartTasks(robotApi)
    .getSmartTaskState()
    .catch(() => undefined);
  if (account) heedTask(account.state, done);
}

/** Whether the robot is still to go through its task. */
export function createWish() {
  let isWanted = true;
  const job: Job = {
    isFollowed: true,
    onEnd(ending, isAsked) {
      isWanted = false;
      // A stop does so itself, and another robot has a task of its own.
      if (isAsked && !["stop", "over", "lost"].includes(ending)) dropTask();
      // Stopped at its gamepad, it may have got up for the next step before it has heard that.
      if (isAsked && ending === "limp") robotApi.requestDamping().catch(() => {});
    },
  };
  return { job, isWanted: () => isWanted };
}

/** Asks until the robot answers. */
export async function nextState(step: Step) {
  const tasks = createSmartTasks(robotApi.until(step));
  for (;;) {
    try {
      return await step(tasks.getSmartTaskState(POLL_PATIENCE));
    } catch {
      await step(pause(POLL_INTERVAL));
    }
  }
}

/** What is said on the way. */
export type Words = Record<"toWalk" | "begun" | "refused" | keyof typeof endings, TextKey> & {
  /** Otherwise a stop has told of itself. */
  tellsOfStops?: boolean;
};

type Following = {
  /** Without them, nothing is said: the user has not asked for it, or does not want it any more. */
  words?: Words;
  /** The answer to the user's request, unless the robot is at it already. */
  beginning?: Promise<unknown>;
  /** How its last run has ended: some tell that until they begin, long after they have agreed. */
  last?: string;
  isWanted: () => boolean;
  /** The hold of a task that was not begun with one: it gets it once nobody else moves the robot. */
  job?: Job;
  /** So many stops were done before the robot was asked. */
  done?: number;
};

/**
 * Up to its end. What nobody wants any more is ended, also when the robot begins late. Four kinds of tasks come here: those
 * that the user has just begun (`words`, `beginning`), that he finds running (`words`, `job`), that run unasked (`job`),
 * and that he has given up (none of these).
 */
export async function follow(
  step: Step,
  { words, beginning, last, isWanted, job, done = useStops.getState().done }: Following,
): Promise<void> {
  step.atEnd(needStop());
  const { accid, isConnected } = robotNow();
  let wasGone = !isConnected;
  let isFallen = false;
  let isRaised = false;
  step.atEnd(
    useRobotStore.subscribe(({ robot }, { robot: before }) => {
      // What another robot does is none of this one's task; and it may know none, and never answer.
      if (accid && robot.accid && robot.accid !== accid) step.stop();
      wasGone ||= !robot.isConnected;
      isFallen ||= robot.robotStatus === "Damped" && before.robotStatus !== "Damped";
      // By somebody, perhaps out of sight: for a task, it gets up at once.
      isRaised ||= isRising(robot) || !robot.isConnected;
    }),
  );
  const endHeeding = atNextHold(() => job?.onEnd?.("taken", true));
  step.atEnd(endHeeding);
  /** The user is done with it; should the robot begin all the same, that is ended. */
  const lookOut = (beginning?: Promise<unknown>) =>
    watching.run((step) => follow(step, { beginning, last: "", isWanted: () => false, done }));

  if (beginning) {
    // What the user has given up is waited for behind his back.
    const failure = await step(failureOf(step, beginning, () => !words || isWanted()));
    if (failure) {
      if (words && isWanted()) tellFailure(failure.error, words.refused);
      // One that refuses may be at another task.
      if (failure.error instanceof TaskRefusal) void lookForTask();
      else lookOut(words && beginning);
      return;
    }
    if (words && isWanted()) {
      changeRun({ isPreparing: false });
      toastApi.success(i18n.t(words.begun));
    }
  }

  const latest = performance.now() + LATE_MS;
  for (let hasRun = last === undefined; ;) {
    const { state, currentNode } = await step(nextState(step));
    if (words) changeRun({ node: currentNode });
    const isStopped = useStops.getState().done > done;
    const isGivenUp = isStopped || isFallen || !isWanted();
    if (state === "running" && isGivenUp) {
      // A stopped robot that has not dropped its task would get up for the next step.
      dropTask();
      if (isStopped) robotApi.requestDamping().catch(() => {});
    } else if (state === "running" && job && isFree(useHand.getState())) {
      endHeeding();
      const hold = takeAtOnce({ ...job, hasBegun: true });
      step.atEnd(() => hold.end("over"));
    }
    // A short one is over before it is seen. After a stop, an end tells nothing: it may still begin.
    hasRun ||= goesOn(state) || (!isGivenUp && isEnding(state) && state !== last);
    // Without a state after a lost link, the robot was restarted: there is no run any more.
    const isOver = hasRun ? state || wasGone : performance.now() >= latest || (words && isGivenUp);
    if (isOver && !goesOn(state)) {
      if (!hasRun && isGivenUp && words) return lookOut();
      // Before its task has ended, it may have got up for the next step.
      const isUp = hasRun && (isStopped || isFallen) && !isRaised && !isLimp(robotNow());
      if (isUp) robotApi.requestDamping().catch(() => {});
      // What it never began, it has not done.
      const isTold = hasRun ? words?.tellsOfStops || !isStopped : state === "failed";
      if (words && isTold && isEnding(state)) toastApi[endings[state]](i18n.t(words[state]));
      // A dance leaves the robot in its mode, in which nobody can drive it. If that is not known yet, the next press ends it.
      const robot = robotNow();
      rememberMode(robot.accid, "choreography");
      const isLeft = isWanted() || !useHand.getState().hold;
      if (isLeft && !isStopped && !isFallen && modes.choreography.isIn(robot)) leadOut(robot.accid);
      return;
    }
    await step(pause(POLL_INTERVAL));
  }
}

/** Why the robot has not begun; nothing once it has. */
async function failureOf(step: Step, beginning: Promise<unknown>, isAwaited: () => boolean) {
  let answer: { error?: unknown } | undefined;
  const listening = whileHeard();
  const heard = beginning.then(
    () => void (answer = {}),
    (error) => void (answer = { error }),
  );
  for (;;) {
    await step(Promise.race([heard, pause(POLL_INTERVAL)]));
    if (answer && !answer.error) return undefined;
    // No answer is no refusal: then the robot's state tells, over the next link if need be.
    const isRefused = answer?.error instanceof TaskRefusal;
    if (!isRefused && goesOn((await step(nextState(step))).state)) return undefined;
    // Once somebody else has taken the robot, none will come.
    if (answer || listening.aborted || !isAwaited()) return answer ?? {};
  }
}
