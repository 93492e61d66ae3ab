import { recordsOf } from "@/core/fromOutside";
import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { type Reply, robotApi } from "@/robot-link";

import { PATIENCE_MS, succeed } from "../answers";
import { NAVIGATING } from "../loadMap";
import { isOutdated } from "../tasks/loadRoute";
import { poseOf } from "../tasks/robotTask";
import { createCommands } from "./createCommands";
import { createDriving } from "./createDriving";
import { createGuidance } from "./createGuidance";
import { createPreparation } from "./createPreparation";
import { createRestWatch } from "./createRestWatch";
import { heedWay } from "./heedWay";
import { createRouteRunStore, isAtRest } from "./routeRunStore";

type Data = Record<string, unknown>;

const POLL_MS = 1_000;

/** A missing name counts as another one. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

type RouteRun = ReturnType<typeof createRouteRun> & { id: string; mapId: string };
let runs: RouteRun[] = [];
/** Those under way, and the one whose screen is in front. */
export const followedRuns = () => (runs = runs.filter((run) => run.isOpen() || !isAtRest(run.store.getState())));

/** Whoever comes back to a tour that is still under way finds it as it is, also if another one was opened meanwhile. */
export function openRouteRun(id: string, mapId: string) {
  const same = followedRuns().find((run) => run.id === id && run.mapId === mapId);
  if (same) return same;
  const run = { id, mapId, ...createRouteRun(id, mapId) };
  runs.push(run);
  return run;
}

/** Guides one route of a map. */
function createRouteRun(id: string, mapId: string) {
  /** The robot must tell anew what it is at, and whether it still has the route: nobody has seen, or it has refused a start. */
  let isUnknown = true;
  let onChanged = () => {};
  const run = createRouteRunStore();
  const commands = createCommands(run);
  const driving = createDriving(run, id, commands, () => void (isUnknown = true));
  const preparation = createPreparation(run, id, commands);
  const heedGuidance = createGuidance(run);
  const rest = createRestWatch(run);

  function heedStatus(status: Data) {
    run.mend("status");
    const { process_status: at, loaded_task_name: route } = status;
    if (isOther(status.loaded_map_name, mapId) || isOther(route, id)) {
      // A start may be about to go out.
      leaveRobot();
      end();
      run.tip("mapTaskChanged");
      return onChanged();
    }
    heedGuidance(!!status.interact_guidance_mode);
    const isWalking = at === NAVIGATING;
    if (isWalking && !preparation.isLoaded()) preparation.succeedLoading();
    heedWay(run, id, status, isUnknown);
    // Without the route it walks none.
    if (isUnknown && !isWalking && route !== id) preparation.beginAnew();
    isUnknown = false;
    if (!preparation.isLoaded()) preparation.goOn(at, route === id && !isOutdated(id));
  }

  function heedPosition({ x, y, yaw }: Data) {
    run.mend("position");
    const { position: last, isLost } = run.now();
    const position = typeof yaw === "number" ? poseOf({ x, y, theta: yaw }) : undefined;
    const hasMoved = position?.x !== last?.x || position?.y !== last?.y || position?.theta !== last?.theta;
    if (hasMoved || isLost === !!position) run.set({ position: hasMoved ? position : last, isLost: !position });
    if (position) rest.heed(position);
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

  /** The robot was found on this route, without its screen. */
  async function notice(account: Data) {
    heedWay(run, id, account, true);
    const task = await succeed<Data>(robotApi.requestGetTaskDetail(mapId, id, PATIENCE_MS)).catch(() => undefined);
    if (task) run.set({ goals: recordsOf(task.goals) });
  }

  const end = () => run.visit.abort();
  /**
   * While the link is up and the screen in front. Gives back what ends it; the robot walks on. `leave`: it has another
   * route by now.
   */
  function follow(leave: () => void) {
    onChanged = leave;
    isUnknown = true;
    rest.begin();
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
    run.visit.signal.addEventListener("abort", () => timers.forEach(clearInterval));
    return end;
  }

  const { confirmPrompt, closePrompt } = preparation;
  const isOpen = () => !run.visit.signal.aborted;
  return { ...driving, store: run.store, isOpen, follow, notice, end, confirmPrompt, closePrompt };
}
