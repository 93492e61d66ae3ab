import { currentMission } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";

import { NAVIGATING } from "../loadMap";
import { progressOf } from "./progress";
import {
  endedState,
  STALE_REPORTS,
  walkingState,
  isUnderWay,
  type RouteRunState,
  type RouteRunStore,
  routeStarts,
} from "./routeRunStore";

/** For so many accounts, one a second, a robot may stand and talk at a guide point: then somebody else has stopped it. */
const STAY = 180;

type Account = Partial<Record<"process_status" | "loaded_task_name" | "passed", unknown>>;

/** Whether the robot is on its way, by its own account: one rule for the tour's screen and for all others. */
export function applyNavStatus(run: RouteRunStore, id: string, account: Account) {
  run.set(wayAfter(run.now(), id, account));
  const { passed } = account;
  const { hasStarted, goals, stalePassed } = run.now();
  const told = JSON.stringify(passed);
  // Robots tell of the last tour until they have passed something anew.
  const isOld = isUnderWay(run.now()) ? !hasStarted || told === stalePassed : !progressOf(passed, goals).isFinished;
  run.set({ isUnconfirmed: false, ...(isOld ? { passed: [], stalePassed: told } : { passed, stalePassed: "" }) });
}

function wayAfter(before: RouteRunState, id: string, account: Account): Partial<RouteRunState> {
  const { stage, status, goals, isUnconfirmed, hasStarted, staleReports, standingReports, movingReports, stalePassed } =
    before;
  const isGivenUp = !!currentMission("route")?.cancelReason;
  const isWalking = account.process_status === NAVIGATING;
  if (!isUnderWay(before)) {
    if (!isWalking) return { staleReports: hasStarted || !mayBegin(routeStarts) ? 0 : staleReports };
    if (!isUnconfirmed && staleReports > 1) return { staleReports: staleReports - 1, hasStarted: true };
    // Another tablet may have sent the robot off, or it has not heeded its stop.
    return { ...walkingState, status: "inProgress", stalePassed: staleReports > 0 ? "" : stalePassed };
  }
  if (isWalking) {
    // It may set off long before it answers.
    return {
      status: status === "waitingStart" ? "inProgress" : status,
      hasStarted: true,
      staleReports: STALE_REPORTS,
      standingReports: 0,
      movingReports: movingReports + Number(stage === "paused"),
    };
  }
  const isBehindIt = progressOf(account.passed, goals).isFinished;
  // It may only stand at a guide point; at its last one, it may still speak, or walk home.
  const mayGoOn = account.loaded_task_name === id && !isBehindIt && !isGivenUp;
  // Some robots that wait tell that they stand; one that has told otherwise, waits no more.
  const mayWait = mayGoOn && stage === "paused" && movingReports <= STALE_REPORTS;
  // What the last tour has left behind ends no other.
  const isDue = !hasStarted && (!isGivenUp || mayBegin(routeStarts));
  if (mayWait || ((mayGoOn || isDue) && standingReports < STAY)) return { standingReports: standingReports + 1 };
  const isFinished = hasStarted && isBehindIt && !isGivenUp;
  return { ...endedState, isFinished };
}
