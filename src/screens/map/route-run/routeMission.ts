import { pause } from "@/core/flow";
import {
  cancelMission,
  currentMission,
  forgetMission,
  type Mission,
  trackMission,
} from "@/robot-controls/activity/missions";
import { mayBegin } from "@/robot-controls/activity/orders";
import { delayNextHold } from "@/robot-controls/activity/takeRobot";
import { cancelRoute } from "@/robot-controls/run/cancelTask";
import { isLimp, robotApi, robotNow } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { requireSuccess } from "../answers";
import { applyNavStatus, type NavStatus } from "./applyNavStatus";
import { isUnderWay, type RouteRunStore, underWay } from "./routeRunStore";

/**
 * The commands that make the robot walk a route. Until the robot has answered them, it may still start, even after a
 * stop.
 */
const routeStarts = ["request_start_task", "request_continue_task"];
/** In milliseconds: how often the robot is asked for its status while no screen shows the tour. */
const POLL_MS = 1_000;

/**
 * Call this when the robot is told to start its tour, or is found on one. Every screen then has a stop slider until the
 * robot stands again, which may be a moment after the end of the tour.
 */
export function trackTour(run: RouteRunStore) {
  // `onOver` changes the stage, so the mission of the last tour has to end first.
  forgetMission("route");
  run.set({ isWalking: true });
  run.enter("running");
  const mission: Mission = {
    kind: "route",
    stage: "running",
    pollMs: POLL_MS,
    async readStage(step) {
      // A stopped robot would continue its tour when it stands again.
      if (robotNow().hasReported && isLimp(robotNow())) cancelMission(mission, "exit");
      if (mayBegin(routeStarts)) pauseAgain(run);
      // The screen of the tour polls the status itself.
      if (!run.isOnScreen()) {
        const reply = requireSuccess(robotApi.boundTo(step).requestSystemStatus());
        const status = await step(reply.catch(() => undefined));
        if (status) applyNavStatus(run, status);
      }
      return isUnderWay(run.now()) || run.now().isWalking || mayBegin(routeStarts) ? "running" : "over";
    },
    cancelOnRobot: () => cancelRoute(),
    isWaiting: () => run.now().stage === "paused",
    onCancelled(why) {
      delayNextHold(untilRouteEnds);
      // For a stop and an exit, the robot has already been told to end its tour.
      if (why === "taken" || why === "limp") cancelRoute();
    },
    onOver: () => run.enter("ready", underWay),
  };
  trackMission(mission);
}

/** Call this with each status of the robot. It may be on a tour that it has continued while the app was closed. */
export function updateTour(run: RouteRunStore, status: NavStatus) {
  if (status.process_status === NAVIGATING && !currentMission("route")) trackTour(run);
  applyNavStatus(run, status);
}

/** Repeats a pause. The robot ignores it before it has started to walk, so call this until then, and once after. */
export function pauseAgain(run: RouteRunStore) {
  if (run.now().stage === "paused") robotApi.requestPauseTask().catch(() => {});
}

/** Tells the robot to end its tour until it does. Does not wait for a robot that does not report its status. */
async function untilRouteEnds(): Promise<void> {
  // The robot needs a moment to stop.
  await pause(POLL_MS);
  const status = await requireSuccess(robotApi.requestSystemStatus()).catch(() => undefined);
  if (status?.process_status !== NAVIGATING) return;
  cancelRoute();
  return untilRouteEnds();
}
