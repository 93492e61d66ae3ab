import { recordsOf } from "@/core/fromOutside";
import { leaveRobot } from "@/robot-controls/activity/takeRobot";
import { type Reply, robotApi } from "@/robot-link";

import { TIMEOUT_MS, requireSuccess } from "../answers";
import { poseOf } from "../tasks/robotTask";
import type { NavStatus } from "./applyNavStatus";
import { createDriving } from "./createDriving";
import { createGuidance } from "./createGuidance";
import { createTourPreparation } from "./createTourPreparation";
import { updateTour } from "./routeMission";
import { isUnderWay, type RouteRunStore, routeRunStoreOf } from "./routeRunStore";

type Data = Record<string, unknown>;

/** In milliseconds: how often the status and the position are requested. */
const POLL_MS = 1_000;

/** Whether the robot has loaded another map or route. An empty name means that it has loaded none. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

/** Reads the guide points of the route. While the robot walks, it keeps to those with which it has started. */
export async function readGoals(run: RouteRunStore, robot: Pick<typeof robotApi, "requestGetTaskDetail"> = robotApi) {
  const { goals } = await requireSuccess<Data>(robot.requestGetTaskDetail(run.mapId, run.id, TIMEOUT_MS));
  if (!isUnderWay(run.now()) || run.now().goals.length === 0) run.set({ goals: recordsOf(goals) });
}

/**
 * What the screen of a tour does. `createTourPreparation` gets the robot ready, `createDriving` starts and stops it, and
 * `applyNavStatus` reads its reports. All of them change one store: see `RouteRunState`.
 */
export function createRouteRun(id: string, mapId: string) {
  const run = routeRunStoreOf(id, mapId);
  const { prepare, ...prompts } = createTourPreparation(run);
  const updateGuidance = createGuidance(run);
  const end = () => run.visit.abort();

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
    run.visit = new AbortController();
    const robot = robotApi.boundTo(run.visit);
    // The route is loaded again each time, since it may have been edited.
    if (!isUnderWay(run.now())) run.set({ stage: "locating", troubles: [], prompt: undefined, position: undefined });
    readGoals(run, robot).catch(() => run.isOnScreen() && run.fail("command", "executionFailed"));

    const onStatus = (status: NavStatus) => {
      run.clearTroubles("status");
      if (isOther(status.loaded_map_name, mapId) || isOther(status.loaded_task_name, id)) {
        // Without this, a tour that is about to start would still start.
        leaveRobot();
        end();
        run.tip("mapTaskChanged");
        return leave();
      }
      updateGuidance(!!status.interact_guidance_mode);
      updateTour(run, status);
      prepare(status);
    };
    poll(robot.requestSystemStatus, onStatus, () => run.fail("status"));

    const onPosition = ({ x, y, yaw }: Data) => {
      run.clearTroubles("position");
      const position = (typeof yaw === "number" && poseOf({ x, y, theta: yaw })) || null;
      if (JSON.stringify(position) !== JSON.stringify(run.now().position)) run.set({ position });
    };
    const lose = () => {
      run.fail("position");
      run.set({ position: null });
    };
    poll(robot.requestGetLocalizationStatus, onPosition, lose);
    return end;
  }

  const closeSuccess = () => run.set({ isSuccessShown: false });
  return { store: run.store, ...createDriving(run), ...prompts, closeSuccess, follow, end };
}
