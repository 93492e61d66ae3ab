import { recordsOf } from "@/core/fromOutside";
import { endPreparingJob } from "@/robot-controls/activity/takeRobot";
import { isSuccess, type Reply, robotApi } from "@/robot-link";
import { Refusal } from "@/robot-link/robotMessage";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "../answers";
import { poseOf } from "../tasks/robotTask";
import { createDriving } from "./createDriving";
import { createTourPreparation } from "./createTourPreparation";
import { updateTour } from "./routeMission";
import { isUnderWay, type RouteRunStore, routeRunStoreOf } from "./routeRunStore";

type Data = Record<string, unknown>;

/** In milliseconds: how often the status and the position are requested. */
const POLL_MS = 1_000;

/** Whether the robot has loaded another map or route. An empty name means that it has loaded none. */
const isOther = (loaded: unknown, own: string) => loaded !== "" && loaded !== own;

/** Reads the guide points of the route. A tour that is under way keeps those with which it has started. */
export async function readGoals(run: RouteRunStore, robot: Pick<typeof robotApi, "requestGetTaskDetail"> = robotApi) {
  const { goals } = await requireMapSuccess<Data>(robot.requestGetTaskDetail(run.mapId, run.id, MAP_TIMEOUT_MS));
  if (!isUnderWay(run.now()) || run.now().goals.length === 0) run.set({ goals: recordsOf(goals) });
}

/**
 * What the screen of a tour does. `createTourPreparation` gets the robot ready, `createDriving` starts and stops it,
 * and `applyNavStatus` reads its reports. All of them change one store: see `RouteRunState`.
 */
export function createRouteRun(id: string, mapId: string) {
  const run = routeRunStoreOf(id, mapId);
  // Each time the screen opens, the robot loads the route again, since the user may have edited it.
  if (!isUnderWay(run.now())) run.set({ stage: "locating", hasFailed: false, prompt: undefined, position: undefined });
  const { prepare, ...prompts } = createTourPreparation(run);

  /** Asks once a second. A missing answer changes nothing. */
  function poll(ask: () => Promise<Reply>, onAnswer: (data: Data) => void) {
    const askNow = () =>
      void ask().then(
        ({ data }) => run.isOnScreen() && onAnswer(data),
        () => {},
      );
    askNow();
    const timer = setInterval(askNow, POLL_MS);
    run.visit.signal.addEventListener("abort", () => clearInterval(timer));
  }

  /**
   * Keeps the tour up to date while its screen is open and the link is up. Returns a function that ends this; the robot
   * continues its tour. `leave` is called when the robot has loaded another route.
   */
  function follow(leave: () => void) {
    const visit = new AbortController();
    run.visit = visit;
    const end = () => visit.abort();
    const robot = robotApi.boundTo(visit);
    readGoals(run, robot).catch((error) => {
      console.warn("[map] the route was not read", error);
      if (!(error instanceof Refusal)) return;
      run.set({ hasFailed: true });
      run.tip("executionFailed");
    });

    poll(robot.requestSystemStatus, (status) => {
      run.set({ isStatusRefused: !isSuccess(status) });
      if (!isSuccess(status)) return;
      if (isOther(status.loaded_map_name, mapId) || isOther(status.loaded_task_name, id)) {
        // The user may just have pressed "Start". That tour must not begin any more.
        endPreparingJob();
        end();
        run.tip("mapTaskChanged");
        return leave();
      }
      if (!status.interact_guidance_mode) void switchGuidanceOn();
      updateTour(run, status);
      prepare(status);
    });

    poll(robot.requestGetLocalizationStatus, (data) => {
      const { x, y, yaw } = data;
      run.set({ isPositionRefused: !isSuccess(data) });
      const position = (isSuccess(data) && typeof yaw === "number" && poseOf({ x, y, theta: yaw })) || null;
      if (JSON.stringify(position) !== JSON.stringify(run.now().position)) run.set({ position });
    });
    return end;
  }

  let isGuidanceRefused = false;
  /** While the robot refuses, this is called once a second. So the user is told only about the first refusal. */
  async function switchGuidanceOn() {
    const answer = await robotApi
      .boundTo(run.visit)
      .requestSetInteractGuidanceMode(true)
      .catch(() => undefined);
    if (!answer) return;
    const isRefused = !isSuccess(answer.data);
    if (!isRefused) run.tip("setInteractGuidanceModeSuccess");
    else if (!isGuidanceRefused) run.tip("setInteractGuidanceModeFailed");
    isGuidanceRefused = isRefused;
  }

  const closeSuccess = () => run.set({ isSuccessShown: false });
  return { store: run.store, ...createDriving(run), ...prompts, closeSuccess, follow };
}
