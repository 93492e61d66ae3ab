import {
  cancelMission,
  currentMission,
  forgetMission,
  type Mission,
  trackMission,
} from "@/robot-controls/activity/missions";
import { mayBeginLate } from "@/robot-controls/activity/orders";
import { cancelRoute } from "@/robot-controls/run/cancelTask";
import { isLimp, robotApi, robotNow } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { requireMapSuccess } from "../answers";
import { applyNavStatus, type NavStatus } from "./applyNavStatus";
import { isUnderWay, type RouteRunStore, stagesUnderWay } from "./routeRunStore";

/** The commands that make the robot walk a route. It may begin them late, even after a stop. */
const routeStarts = ["request_start_task", "request_continue_task"];
/** In milliseconds: how often the robot is asked for its status while no screen shows the tour. */
const POLL_MS = 1_000;

/**
 * Call this when the robot is told to start its tour, or is found on one. Every screen then has a stop slider until the
 * robot stands again, which may be a moment after the end of the tour.
 */
export function trackTour(run: RouteRunStore) {
  // `onOver` changes the stage, so the mission of the previous tour has to end first.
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
      // The screen of the tour polls the status itself.
      if (!run.isOnScreen()) {
        const reply = requireMapSuccess(robotApi.boundTo(step).requestSystemStatus());
        const status = await step(reply.catch(() => undefined));
        if (!status) return undefined;
        applyNavStatus(run, status);
      } else if (run.now().isStatusRefused) return undefined;
      return isUnderWay(run.now()) || run.now().isWalking || mayBeginLate(routeStarts) ? "running" : "over";
    },
    cancelOnRobot: () => cancelRoute(),
    isWaiting: () => run.now().stage === "paused",
    onOver: () => run.enter("ready", stagesUnderWay),
  };
  trackMission(mission);
}

/** Call this with each status of the robot. It may be on a tour that it has continued while the app was closed. */
export function updateTour(run: RouteRunStore, status: NavStatus) {
  if (status.process_status === NAVIGATING && !currentMission("route")) trackTour(run);
  applyNavStatus(run, status);
}
