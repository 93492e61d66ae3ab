import { currentMission } from "@/robot-controls/activity/missions";
import { NAVIGATING } from "@/robot-link/robotApi";

import { progressOf } from "./progress";
import { isUnderWay, type RouteRunStore } from "./routeRunStore";

/** The robot's answer to `request_system_status`. */
export type NavStatus = Partial<
  Record<"process_status" | "loaded_map_name" | "loaded_task_name" | "interact_guidance_mode" | "passed", unknown>
>;

/**
 * Updates a tour with the robot's latest status. The stage of the tour is what the user has commanded last. The robot
 * changes it only if it has forgotten the route, has passed the last guide point, or stands after the tour was cancelled.
 */
export function applyNavStatus(run: RouteRunStore, status: NavStatus) {
  const { hasRoute: hadRoute, stalePassed, goals } = run.now();
  const isWalking = status.process_status === NAVIGATING;
  const isStale = JSON.stringify(status.passed) === stalePassed;
  const passed = isStale ? [] : status.passed;
  const hasRoute = status.loaded_task_name === run.id;
  run.set({ isWalking, hasRoute, passed, stalePassed: isStale ? stalePassed : undefined });

  // The robot forgets its route when it is switched off. Some robots also do so at the end of each tour.
  if (hadRoute && !hasRoute && !isWalking) return run.enter("locating");
  if (!isUnderWay(run.now())) return;
  if (currentMission("route")?.cancelReason) {
    if (!isWalking) run.enter("ready");
  } else if (progressOf(passed, goals).isFinished) {
    run.enter("finished");
    run.set({ isSuccessShown: true });
  }
}
