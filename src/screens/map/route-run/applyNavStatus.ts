import { currentMission } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";

import { NAVIGATING } from "../loadMap";
import { progressOf } from "./progress";
import {
  endedState,
  isUnderWay,
  type RouteRunState,
  type RouteRunStore,
  routeStarts,
  STALE_REPORTS,
  walkingState,
} from "./routeRunStore";

/**
 * With one status a second, this is three minutes. A robot may stand and talk at a guide point for that long. If it
 * stands longer, somebody else has stopped its tour.
 */
const LONGEST_STAY = 180;

/** The robot's answer to `request_system_status`. */
type NavStatus = Partial<Record<"process_status" | "loaded_task_name" | "passed", unknown>>;

/** Updates the tour with the robot's latest status: how far it is, and whether it is over. */
export function applyNavStatus(run: RouteRunStore, id: string, status: NavStatus) {
  run.set(nextState(run.now(), id, status));
  const { passed } = status;
  const { hasStarted, goals, stalePassed } = run.now();
  const reported = JSON.stringify(passed);
  // Until it passes its first guide point, the robot reports those of the last tour.
  const isStale = isUnderWay(run.now())
    ? !hasStarted || reported === stalePassed
    : !progressOf(passed, goals).isFinished;
  run.set({ isUnconfirmed: false, ...(isStale ? { passed: [], stalePassed: reported } : { passed, stalePassed: "" }) });
}

function nextState(before: RouteRunState, id: string, status: NavStatus): Partial<RouteRunState> {
  const isWalking = status.process_status === NAVIGATING;
  if (isUnderWay(before)) return isWalking ? afterWalking(before) : afterStanding(before, id, status);
  if (isWalking) return afterUnexpectedWalking(before);
  const mayStillStart = !before.hasStarted && mayBegin(routeStarts);
  return mayStillStart ? {} : { staleReports: 0 };
}

/** The robot walks, although its tour is over or has not been started here. */
function afterUnexpectedWalking({ isUnconfirmed, staleReports, stalePassed }: RouteRunState): Partial<RouteRunState> {
  // The robot may have sent this before it stopped.
  if (!isUnconfirmed && staleReports > 1) return { staleReports: staleReports - 1, hasStarted: true };
  // The robot has not obeyed the stop, or another tablet has started a tour.
  return { ...walkingState, status: "inProgress", stalePassed: staleReports > 0 ? "" : stalePassed };
}

function afterWalking({ stage, status, movingReports }: RouteRunState): Partial<RouteRunState> {
  return {
    // The robot may start to walk long before it confirms the start.
    status: status === "waitingStart" ? "inProgress" : status,
    hasStarted: true,
    staleReports: STALE_REPORTS,
    standingReports: 0,
    movingReports: movingReports + Number(stage === "paused"),
  };
}

function afterStanding(before: RouteRunState, id: string, { passed, loaded_task_name }: NavStatus) {
  const { stage, goals, hasStarted, standingReports, movingReports } = before;
  const isCancelled = !!currentMission("route")?.cancelReason;
  const hasPassedAll = progressOf(passed, goals).isFinished;
  // The robot may be standing at a guide point.
  const mayContinue = loaded_task_name === id && !hasPassedAll && !isCancelled;
  // Some paused robots report that they are standing. But if the robot has reported "navigating" during its pause, and
  // no longer does, it has given up the route.
  const isPaused = mayContinue && stage === "paused" && movingReports <= STALE_REPORTS;
  const mayStillStart = !hasStarted && (!isCancelled || mayBegin(routeStarts));
  if (isPaused || ((mayContinue || mayStillStart) && standingReports < LONGEST_STAY))
    return { standingReports: standingReports + 1 };
  const isFinished = hasStarted && hasPassedAll && !isCancelled;
  return { ...endedState, isFinished };
}
