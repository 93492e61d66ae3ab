import { currentMission } from "@/robot-controls/activity/missions";
import { NAVIGATING } from "@/robot-link/robotApi";

import { progressOf } from "./progress";
import { isUnderWay, type RouteRunStore } from "./routeRunStore";

/** The robot's answer to `request_system_status`. */
export type NavStatus = Partial<
  Record<"process_status" | "loaded_map_name" | "loaded_task_name" | "interact_guidance_mode" | "passed", unknown>
>;

/**
 * Updates a tour with the robot's latest status. The commands of the user decide about the stage of a tour. The robot's
 * status only ends it.
 */
export function applyNavStatus(run: RouteRunStore, status: NavStatus) {
  const { stalePassed, goals } = run.now();
  const isWalking = status.process_status === NAVIGATING;
  const isStale = JSON.stringify(status.passed) === stalePassed;
  const passed = isStale ? [] : status.passed;
  run.set({ isWalking, passed, stalePassed: isStale ? stalePassed : undefined });

  if (!isUnderWay(run.now())) return;
  const isCancelled = !!currentMission("route")?.cancelReason;
  // A robot that was switched off has forgotten its route.
  const isForgotten = status.loaded_task_name === "";
  if (isCancelled || isForgotten) {
    if (!isWalking) run.set({ stage: "ready", hasFailed: false });
  } else if (progressOf(passed, goals).isFinished) {
    run.enter("finished");
    run.set({ isSuccessShown: true });
  }
}

/**
 * Call this before each start. Until the robot sets off, it reports the guide points of its previous tour. Without this,
 * the new tour would count as finished.
 */
export const ignorePreviousTour = (run: RouteRunStore) =>
  run.set(({ passed, stalePassed }) => ({ stalePassed: stalePassed ?? JSON.stringify(passed) }));
