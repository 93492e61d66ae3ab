import { recordsOf } from "@/core/fromOutside";
import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { type Reply, robotApi } from "@/robot-link";

import { PATIENCE_MS, succeed } from "../answers";
import { NAVIGATING, READY } from "../loadMap";
import { isOutdated, outdateRoute } from "../tasks/loadRoute";
import { poseOf } from "../tasks/robotTask";
import { createDriving } from "./createDriving";
import { createGuidance } from "./createGuidance";
import { createPreparation } from "./createPreparation";
import { createResumeWatch } from "./createResumeWatch";
import { applyNavStatus } from "./applyNavStatus";
import { createRouteRunStore, isOver, isUnderWay } from "./routeRunStore";

type Data = Record<string, unknown>;

const POLL_MS = 1_000;
const GOALS_POLL_MS = 3_000;

/** A missing name counts as another one. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

type RouteRun = ReturnType<typeof createRouteRun>;
/** The last one of each route. Its screen may be covered by another one, and come back. */
let runs: RouteRun[] = [];
const isActive = (run: RouteRun) => run.isOpen() || !isOver(run.store.getState());
/** Whether one is under way, or its screen in front. */
export const isAnyActive = () => runs.some(isActive);
const lastOf = (id: string, mapId: string) => runs.find((run) => run.id === id && run.mapId === mapId);

/** Whoever comes back to a tour that is still under way finds it as it is, also if another one was opened meanwhile. */
export function openRouteRun(id: string, mapId: string) {
  const last = lastOf(id, mapId);
  if (last && isActive(last)) return last;
  const run = createRouteRun(id, mapId);
  runs = [...runs.filter((other) => other !== last), run];
  return run;
}
/** The robot was found on this route, without its screen. */
export const noticeRoute = (id: string, mapId: string, account: Data) =>
  (lastOf(id, mapId) ?? openRouteRun(id, mapId)).notice(account);

/**
 * Guides one route of a map. `createPreparation` leads to its start, `createDriving` from there to the robot's rest, and
 * `applyNavStatus` reads what the robot tells of its way. All write into one store: see `RouteRunState`.
 */
function createRouteRun(id: string, mapId: string) {
  const run = createRouteRunStore();
  const driving = createDriving(run, id);
  const { onStatus: goOn, ...prompts } = createPreparation(run, id, mapId);
  const heedGuidance = createGuidance(run);
  const end = () => run.visit.abort();

  async function readGoals(robot: Pick<typeof robotApi, "requestGetTaskDetail">) {
    const task = await succeed<Data>(robot.requestGetTaskDetail(mapId, id, PATIENCE_MS));
    const goals = recordsOf(task.goals);
    const { goals: known, stage } = run.now();
    // Another tablet has edited the route since the robot has loaded it.
    if (stage === "ready" && known.length > 0 && JSON.stringify(goals) !== JSON.stringify(known)) outdateRoute(id);
    // A route that is edited while the robot walks it, it walks to its end as it was.
    if (known.length === 0 || !isUnderWay(run.now())) run.set({ goals });
  }

  /** Answers that come after a newer one tell nothing any more. */
  function poll(ask: () => Promise<Reply>, heed: (data: Data) => void, onFailed: () => void) {
    let asked = 0;
    let heard = 0;
    const askNow = async () => {
      const order = ++asked;
      const isLate = () => order < heard || !run.isOnScreen();
      try {
        const data = await succeed(ask());
        if (isLate()) return;
        heard = order;
        heed(data);
      } catch {
        if (!isLate()) onFailed();
      }
    };
    void askNow();
    const timer = setInterval(askNow, POLL_MS);
    run.visit.signal.addEventListener("abort", () => clearInterval(timer));
  }

  /**
   * While the link is up and the screen in front. Gives back what ends it; the robot walks on. `leave`: it has another
   * route by now.
   */
  function follow(leave: () => void) {
    run.set({ isUnconfirmed: true });
    run.visit = new AbortController();
    const robot = robotApi.until(run.visit);
    const read = () => void readGoals(robot).catch(() => run.isOnScreen() && run.fail("command", "executionFailed"));
    read();
    const polling = setInterval(() => run.now().stage === "ready" && readGoals(robot).catch(() => {}), GOALS_POLL_MS);
    run.visit.signal.addEventListener("abort", () => clearInterval(polling));

    const heedStatus = (status: Data) => {
      const { process_status: at, loaded_task_name: route } = status;
      run.clearTroubles("status");
      if (isOther(status.loaded_map_name, mapId) || isOther(route, id)) {
        // A start may be about to go out.
        leaveRobot();
        end();
        run.tip("mapTaskChanged");
        return leave();
      }
      heedGuidance(!!status.interact_guidance_mode);
      const { isUnconfirmed } = run.now();
      applyNavStatus(run, id, status);
      const { stage, isFinished, hasStarted } = run.now();
      // Some robots forget their route with each tour, and get it again once.
      const isBare = stage === "ready" && !isFinished && hasStarted && route !== id;
      // Without the route it walks none, and without its place it starts none.
      const isLost = stage === "ready" && at !== READY;
      const hasForgotten = (isUnconfirmed || isBare) && at !== NAVIGATING && (route !== id || isLost);
      const isEdited = stage === "ready" && !isFinished && isOutdated(id);
      if (isEdited) read();
      if (hasForgotten || isEdited) run.set({ stage: "locating", hasStarted: false });
      goOn(at, route);
    };
    poll(robot.requestSystemStatus, heedStatus, () => run.fail("status"));

    const heedPlace = createResumeWatch(run);
    const heedPosition = ({ x, y, yaw }: Data) => {
      run.clearTroubles("position");
      const position = (typeof yaw === "number" && poseOf({ x, y, theta: yaw })) || null;
      if (JSON.stringify(position) !== JSON.stringify(run.now().position)) run.set({ position });
      if (position) heedPlace(position);
    };
    const lose = () => {
      run.fail("position");
      run.set({ position: null });
    };
    poll(robot.requestGetLocalizationStatus, heedPosition, lose);
    return end;
  }

  function notice(account: Data) {
    // Nothing of its last tour counts for this one.
    run.set(run.store.getInitialState());
    applyNavStatus(run, id, account);
    readGoals(robotApi).catch(() => {});
  }

  const isOpen = () => !run.visit.signal.aborted;
  return { id, mapId, store: run.store, ...driving, ...prompts, isOpen, follow, notice, end };
}
