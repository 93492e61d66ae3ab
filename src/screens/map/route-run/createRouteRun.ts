import { recordsOf } from "@/core/fromOutside";
import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { type Reply, robotApi } from "@/robot-link";
import { READY } from "@/robot-link/robotApi";

import { TIMEOUT_MS, requireSuccess } from "../answers";
import { isOutdated, markRouteOutdated } from "../tasks/loadRoute";
import { poseOf } from "../tasks/robotTask";
import { createDriving } from "./createDriving";
import { createGuidance } from "./createGuidance";
import { createPreparation } from "./createPreparation";
import { createResumeWatch } from "./createResumeWatch";
import { applyNavStatus } from "./applyNavStatus";
import { createRouteRunStore, isOver, isUnderWay } from "./routeRunStore";

type Data = Record<string, unknown>;

/** In milliseconds: how often the status and the position are requested. */
const POLL_MS = 1_000;
/** In milliseconds: how soon an open screen notices that another tablet has edited the route. */
const GOALS_POLL_MS = 3_000;

/** Whether the robot has loaded another map or route. An empty name means that it has loaded none. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

type RouteRun = ReturnType<typeof createRouteRun>;
/** The latest run of each route. It outlives its screen. */
let runs: RouteRun[] = [];
const isActive = (run: RouteRun) => run.isOpen() || !isOver(run.store.getState());
/** Whether there is a tour that is not over. */
export const isAnyUnderWay = () => runs.some((run) => !isOver(run.store.getState()));
const lastOf = (id: string, mapId: string) => runs.find((run) => run.id === id && run.mapId === mapId);

/** Returns the run that is still active, so that the user can come back to a tour. Otherwise, creates a new one. */
export function openRouteRun(id: string, mapId: string) {
  const last = lastOf(id, mapId);
  if (last && isActive(last)) return last;
  const run = createRouteRun(id, mapId);
  runs = [...runs.filter((other) => other !== last), run];
  return run;
}
/** Call this when the robot is found walking a route, although no tour was under way. */
export const noticeRoute = (id: string, mapId: string, status: Data) =>
  (lastOf(id, mapId) ?? openRouteRun(id, mapId)).notice(status);

/**
 * The tour on one route of a map. `createPreparation` gets the robot ready, `createDriving` starts and stops it, and
 * `applyNavStatus` reads its reports. All of them change one store: see `RouteRunState`.
 */
function createRouteRun(id: string, mapId: string) {
  const run = createRouteRunStore();
  const isReplaced = (status: Data) => isOther(status.loaded_map_name, mapId) || isOther(status.loaded_task_name, id);
  const driving = createDriving(run, id, isReplaced);
  const { prepare, ...prompts } = createPreparation(run, id, mapId);
  const updateGuidance = createGuidance(run);
  const end = () => run.visit.abort();
  /** The robot has reported that it has loaded the route. */
  let hasLoaded = false;

  async function readGoals(robot: Pick<typeof robotApi, "requestGetTaskDetail">) {
    const task = await requireSuccess<Data>(robot.requestGetTaskDetail(mapId, id, TIMEOUT_MS));
    const goals = recordsOf(task.goals);
    const { goals: known, stage } = run.now();
    // Another tablet has edited the route after the robot has loaded it.
    if (stage === "ready" && known.length > 0 && JSON.stringify(goals) !== JSON.stringify(known)) markRouteOutdated(id);
    // While the robot walks, it keeps to the old version of the route.
    if (known.length === 0 || !isUnderWay(run.now())) run.set({ goals });
  }

  /** Asks once a second. An answer is ignored if a newer one has already arrived. */
  function poll(ask: () => Promise<Reply>, onAnswer: (data: Data) => void, onFailed: () => void) {
    let asked = 0;
    let answered = 0;
    const askNow = async () => {
      const order = ++asked;
      const isLate = () => order < answered || !run.isOnScreen();
      try {
        const data = await requireSuccess(ask());
        if (isLate()) return;
        answered = order;
        onAnswer(data);
      } catch {
        if (!isLate()) onFailed();
      }
    };
    void askNow();
    const timer = setInterval(askNow, POLL_MS);
    run.visit.signal.addEventListener("abort", () => clearInterval(timer));
  }

  /**
   * Keeps the tour up to date while its screen is open and the link is up. Returns a function that ends this; the robot
   * continues its tour. `leave` is called when the robot has loaded another route.
   */
  function follow(leave: () => void) {
    run.set({ mayBeLost: true });
    run.visit = new AbortController();
    const robot = robotApi.boundTo(run.visit);
    const read = () => void readGoals(robot).catch(() => run.isOnScreen() && run.fail("command", "executionFailed"));
    read();
    const polling = setInterval(() => run.now().stage === "ready" && readGoals(robot).catch(() => {}), GOALS_POLL_MS);
    run.visit.signal.addEventListener("abort", () => clearInterval(polling));

    const onStatus = (status: Data) => {
      const { process_status: at, loaded_task_name: route } = status;
      run.clearTroubles("status");
      if (isReplaced(status)) {
        // Without this, a tour that is about to start would still start.
        leaveRobot();
        end();
        run.tip("mapTaskChanged");
        return leave();
      }
      updateGuidance(!!status.interact_guidance_mode);
      applyNavStatus(run, id, status);
      if (route === id) hasLoaded = true;
      const { stage, mayBeLost } = run.now();
      run.set({ mayBeLost: false });
      // Some robots forget their route at the end of each tour. Without its position, the robot can't start.
      const isUnready = (hasLoaded && route !== id) || (mayBeLost && at !== READY);
      if (stage === "ready" && (isUnready || isOutdated(id))) {
        if (isOutdated(id)) read();
        hasLoaded = false;
        run.enter("locating");
      }
      prepare(at, route);
    };
    poll(robot.requestSystemStatus, onStatus, () => run.fail("status"));

    const noticeResume = createResumeWatch(run);
    const onPosition = ({ x, y, yaw }: Data) => {
      run.clearTroubles("position");
      const position = (typeof yaw === "number" && poseOf({ x, y, theta: yaw })) || null;
      if (JSON.stringify(position) !== JSON.stringify(run.now().position)) run.set({ position });
      if (position) noticeResume(position);
    };
    const lose = () => {
      run.fail("position");
      run.set({ position: null });
    };
    poll(robot.requestGetLocalizationStatus, onPosition, lose);
    return end;
  }

  function notice(status: Data) {
    // An open screen already shows this route, and reads its goals.
    if (!isOpen()) {
      run.set(run.store.getInitialState());
      readGoals(robotApi).catch(() => {});
    }
    applyNavStatus(run, id, status);
  }

  const isOpen = () => !run.visit.signal.aborted;
  const closeSuccess = () => run.enter("ready", ["finished"]);
  return { id, mapId, store: run.store, ...driving, ...prompts, closeSuccess, isOpen, follow, notice, end };
}
