import { pause } from "@/core/flow";
import { cancelMission, forgetMission, type Mission, trackMission } from "@/robot-controls/hand/missions";
import { mayBegin } from "@/robot-controls/hand/orders";
import { delayNextHold } from "@/robot-controls/hand/takeRobot";
import { cancelRoute } from "@/robot-controls/run/cancelTask";
import { isLimp, robotApi, robotNow } from "@/robot-link";
import { NAVIGATING } from "@/robot-link/robotApi";

import { requireSuccess } from "../answers";
import { applyNavStatus } from "./applyNavStatus";
import { isOver, isUnderWay, LATE_MS, type RouteRunStore, routeStarts, underWay } from "./routeRunStore";

/** In milliseconds: how often the robot is asked for its status while no screen shows the tour. */
const POLL_MS = 1_000;

/** Describes the tour as a mission. It lasts until the robot rests, even if another tablet has started the tour. */
export function createRouteMission(run: RouteRunStore, id: string) {
  const mission: Mission = {
    kind: "route",
    stage: "over",
    async readStage(step) {
      // A stopped robot would continue its tour when it stands again.
      if (robotNow().hasReported && isLimp(robotNow())) cancelMission(mission, "exit");
      if (mayBegin(routeStarts)) pauseAgain(run);
      // The robot has confirmed the end of its tour. If it walks when the link is back, that is another tour. But a
      // limp robot was only stopped, and may continue this one.
      if (!robotNow().isConnected && !isUnderWay(run.now()) && !isLimp(robotNow())) return "over";
      // The screen of the tour polls the status itself.
      if (run.isOnScreen()) return "running";
      const status = await step(requireSuccess(robotApi.boundTo(step).requestSystemStatus()).catch(() => undefined));
      if (status) applyNavStatus(run, id, status);
      return "running";
    },
    pollMs: POLL_MS,
    cancelOnRobot: () => cancelRoute(),
    // Robots do not report a pause. If another tablet has paused the tour, it counts as running, and driving ends it.
    isWaiting: () => run.now().stage === "paused",
    pauseAgain: () => pauseAgain(run),
    onCancelled(why) {
      delayNextHold(untilRouteEnds);
      // In all other cases, the robot has already been told to end its tour.
      if (why === "taken" || why === "limp") return cancelTour(run);
      if (why !== "stop") return;
      run.ignoreEarlierAnswers();
      run.enter("ending");
    },
    onOver() {
      if (isOver(run.now())) return;
      run.ignoreEarlierAnswers();
      run.enter("ready");
    },
  };
  run.store.subscribe((now) => {
    if (isOver(now) === (mission.stage === "over")) return;
    if (isOver(now)) return forgetMission("route");
    mission.stage = "running";
    trackMission(mission);
  });
  return mission;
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

/** Tells the robot to end its tour, and the user whether it has done so. */
export const cancelTour = (run: RouteRunStore) =>
  void run.command(robotApi.requestCancelNavi(LATE_MS), {
    done: () => run.enter("ending", underWay),
    tip: "stopTaskSuccess",
    stopsRobot: true,
    isSeen: () => !isUnderWay(run.now()),
  });

/** Pauses the robot again. It ignores a pause that it receives before it has started to walk. */
export function pauseAgain(run: RouteRunStore) {
  if (run.now().stage === "paused") robotApi.requestPauseTask(LATE_MS).catch(() => {});
}
