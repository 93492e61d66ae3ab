import { currentMission } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";
import { canTurnOnStatus } from "@/robot-controls/posture/canTurnOnStatus";
import { robotNow } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { progressOf } from "./progress";
import { isOver, isUnderWay, type RouteRunState, type RouteRunStore, routeStarts } from "./routeRunStore";

/** After the command to end or pause a tour, up to this many status reports may still say that the robot walks. */
const STALE_REPORTS = 3;
/**
 * With one status a second, this is three minutes: the longest time for which a robot may stand and talk at a guide
 * point. If it stands longer, another tablet has ended its tour. The simulated robot reports "navigating" until the end
 * of its tour. If real robots do the same while they talk and while they are paused, `STALE_REPORTS` is enough here.
 */
const LONGEST_STAY = 180;

/** The robot's answer to `request_system_status`. */
type NavStatus = Partial<Record<"process_status" | "loaded_task_name" | "passed", unknown>>;

/** Updates the tour with the robot's latest status: how far it is, and whether it is over. */
export function applyNavStatus(run: RouteRunStore, id: string, status: NavStatus) {
  const isWalking = status.process_status === NAVIGATING;
  const { stage } = run.now();
  const next = isWalking ? stageAfterWalking(run.now()) : stageAfterStanding(run.now(), id, status);
  if (next !== stage) run.enter(next);
  const { reports, lastWalking } = run.now();
  run.set({
    reports: reports + 1,
    lastWalking: isWalking ? reports + 1 : lastWalking,
    ...progressAfter(run.now(), status.passed),
  });
}

function progressAfter(now: RouteRunState, passed: unknown): Partial<RouteRunState> {
  const { stage, goals, stalePassed } = now;
  const reported = JSON.stringify(passed);
  if (stage === "ending") return {};
  // Until it passes its first guide point, the robot reports those of the last tour.
  if (isUnderWay(now) && stage !== "starting")
    return reported === stalePassed ? { passed: [] } : { passed, stalePassed: "" };
  return { passed: stage !== "starting" && progressOf(passed, goals).isFinished ? passed : [], stalePassed: reported };
}

function stageAfterWalking({ stage, reports }: RouteRunState) {
  // If the robot continues for longer, it has not obeyed the stop, or another tablet has started a tour.
  if (stage === "ending" && reports < STALE_REPORTS) return "ending";
  return stage === "paused" ? "paused" : "running";
}

function stageAfterStanding(tour: RouteRunState, id: string, { passed, loaded_task_name }: NavStatus) {
  const { stage, reports, lastWalking, goals, stalePassed } = tour;
  if (isOver(tour)) return stage;
  const isCancelled = stage === "ending" || !!currentMission("route")?.cancelReason;
  if (isCancelled) return mayBegin(routeStarts) ? stage : "ready";
  // Until it walks, the robot reports the guide points of the last tour.
  const isStale = lastWalking === 0 && JSON.stringify(passed) === stalePassed;
  if (progressOf(passed, goals).isFinished && !isStale) return "finished";
  // While a tour is paused, some robots report that they stand, and others that they are "navigating". If a robot has
  // reported "navigating" for a while and then stands, another tablet has resumed or ended its tour.
  const isPaused = stage === "paused" && lastWalking <= STALE_REPORTS;
  // The robot may be standing at a guide point, unless another tablet has made it lie down.
  const isWaiting = isPaused || reports - lastWalking < LONGEST_STAY;
  const isUp = !canTurnOnStatus.includes(robotNow().robotStatus);
  return isWaiting && (stage === "starting" || (loaded_task_name === id && isUp)) ? stage : "ready";
}
