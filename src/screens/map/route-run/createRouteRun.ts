import { recordsOf } from "@/core/fromOutside";
import { beginRoute, endRoute, useRobotTask } from "@/robot-controls/run/robotTask";
import { useStops } from "@/robot-controls/stop/stops";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";

import { PATIENCE_MS, succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { isOutdated } from "../tasks/loadRoute";
import { poseOf } from "../tasks/robotTask";
import { createAfterwatch } from "./createAfterwatch";
import { createCommands } from "./createCommands";
import { createDriving } from "./createDriving";
import { createGuidance } from "./createGuidance";
import { createPreparation } from "./createPreparation";
import { progressOf } from "./progress";
import { createRouteRunStore, isOnItsWay } from "./routeRunStore";

type Data = Record<string, unknown>;

const POLL_MS = 1_000;
/** So many of the robot's accounts may lag behind a stop. */
const ECHOES = 3;

/** A missing name counts as another one. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

/** Guides one route of a map. `onChanged`: the robot has another one by now. */
export function createRouteRun(id: string, mapId: string, onChanged: () => void) {
  /** The robot must tell anew what it is at, and whether it still has the route: nobody has seen, or it has refused a start. */
  let isUnknown = true;
  const run = createRouteRunStore();
  const commands = createCommands(run);
  const driving = createDriving(run, commands, () => void (isUnknown = true));
  const preparation = createPreparation(run, id, commands);
  const heedGuidance = createGuidance(run);
  const afterwatch = createAfterwatch(run, id, driving.stop);
  /** What the last run has left behind ends no other: first, the robot must have been seen on its way. */
  let canFinish = false;
  /** By the robot's own account; after a stop, that may lag behind. */
  let wasWalking = false;
  let echoes = 0;

  // Also on other screens, and after the app was left, a robot on its way has a stop.
  run.store.subscribe(({ stage }, before) => {
    if (isOnItsWay(stage) === isOnItsWay(before.stage)) return;
    isUnknown = false;
    echoes = 0;
    if (isOnItsWay(stage)) {
      wasWalking = true;
      beginRoute(driving.stop);
    }
    // A later visit may have the route in hand by now.
    else if (useRobotTask.getState().dropRoute === driving.stop) endRoute();
  });

  function heedStatus(status: Data) {
    run.mend("status");
    const { process_status: at, loaded_task_name: route } = status;
    if (isOther(status.loaded_map_name, mapId) || isOther(route, id)) {
      end();
      run.tip("mapTaskChanged");
      return onChanged();
    }
    heedGuidance(!!status.interact_guidance_mode);
    run.set({ passed: status.passed });
    const isWalking = at === NAVIGATING && route === id;
    // It may still speak at its last point, or walk home.
    if (hasJustFinished(status.passed, isWalking)) return run.set({ stage: "ready", isFinished: true });

    const isLagging = wasWalking && ++echoes <= ECHOES;
    // Another tablet may have sent it off, or it has not heeded the stop.
    const hasSetOff = isWalking && !isLagging && !isOnItsWay(run.now().stage);
    wasWalking = isWalking;
    const wasUnknown = isUnknown;
    isUnknown = false;
    if (hasSetOff || (isWalking && wasUnknown)) {
      preparation.succeedLoading();
      // Even if it was paused before the link was lost: somebody may have let it go on.
      return run.set({ stage: "running", status: "inProgress" });
    }
    // Without the route it walks none. With it, it may only stand at a guide point: then the stop stays.
    if (wasUnknown && at !== NAVIGATING && route !== id) preparation.beginAnew();
    if (!preparation.isLoaded()) preparation.goOn(at, route === id && !isOutdated(id));
  }
  function hasJustFinished(passed: unknown, isWalking: boolean) {
    const { goals } = run.now();
    if (goals.length === 0) return false;
    const { isFinished } = progressOf(passed, goals);
    if (isFinished && isWalking) return false;
    const hasJust = isFinished && canFinish;
    canFinish = !isFinished;
    return hasJust;
  }

  function heedPosition({ x, y, yaw }: Data) {
    run.mend("position");
    const { position: last, isLost } = run.now();
    const position = typeof yaw === "number" ? poseOf({ x, y, theta: yaw }) : undefined;
    const hasMoved = position?.x !== last?.x || position?.y !== last?.y || position?.theta !== last?.theta;
    if (hasMoved || isLost === !!position) run.set({ position: hasMoved ? position : last, isLost: !position });
  }

  /** Answers that come after a newer one tell nothing any more. */
  function poll(ask: () => Promise<Reply>, heed: (data: Data) => void, onFailed: () => void) {
    let asked = 0;
    let heard = 0;
    return async () => {
      const order = ++asked;
      const isLate = () => order < heard || !run.isFollowed();
      try {
        const data = await succeed(ask());
        if (isLate()) return;
        heard = order;
        heed(data);
      } catch {
        if (!isLate()) onFailed();
      }
    };
  }
  async function readGoals() {
    try {
      const task = await succeed<Data>(robotApi.until(run.visit).requestGetTaskDetail(mapId, id, PATIENCE_MS));
      run.set({ goals: recordsOf(task.goals) });
    } catch {
      if (!run.isFollowed()) return;
      run.trouble("command");
      run.tip("executionFailed");
    }
  }

  function end() {
    run.visit.abort();
    driving.callOffStart();
    afterwatch.begin();
  }
  /** While the link is up and the screen in front. Gives back what ends it; the robot walks on. */
  function follow() {
    afterwatch.end();
    isUnknown = true;
    run.visit = new AbortController();
    const robot = robotApi.until(run.visit);
    const askStatus = poll(robot.requestSystemStatus, heedStatus, () => run.trouble("status"));
    const askPosition = poll(robot.requestGetLocalizationStatus, heedPosition, () => {
      run.trouble("position");
      run.set({ position: undefined, isLost: true });
    });
    void readGoals();
    const timers = [askStatus, askPosition].map((ask) => {
      void ask();
      return setInterval(ask, POLL_MS);
    });
    // A start outlives neither a stop, however that was given, nor the link.
    const ends = [
      useStops.subscribe(({ unanswered }, before) => void (unanswered > before.unanswered && driving.callOffStart())),
      useRobotStore.subscribe(({ robot: { isConnected } }) => void (isConnected || driving.callOffStart())),
    ];
    run.visit.signal.addEventListener("abort", () => {
      timers.forEach(clearInterval);
      ends.forEach((unsubscribe) => unsubscribe());
    });
    return end;
  }

  const { confirmPrompt, closePrompt } = preparation;
  return { ...driving, store: run.store, follow, end, confirmPrompt, closePrompt };
}
