import { createFlow, pause, type Step } from "@/core/flow";
import { isLimp, robotNow, useRobotStore } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";
import type { Robot } from "@/robot-link/useRobotStore";

import { type Ending, isStop } from "./hold";
import { isStandingUp } from "./modes";
import { useActivity } from "./useActivity";

/**
 * A smart task or a guided tour, which the robot runs by itself. The robot does not report its missions, so the app
 * polls. A stop alone does not end a mission: the robot would continue it after standing up. Each room describes its
 * mission, and `trackMission` does the rest.
 */
export type Mission = {
  /** The robot can be on one mission of each kind at the same time. */
  kind: "task" | "route";
  /** "pending": the robot may start it at any moment. */
  stage: "pending" | "running" | "over";
  /** Why the mission was cancelled. The robot may still be on it. */
  cancelReason?: CancelReason;
  /** Asks the robot for the stage. Undefined if the robot does not say. */
  readStage(step: Step): Promise<Mission["stage"] | undefined>;
  pollMs: number;
  /** Tells the robot to end the mission. Called repeatedly until the robot has ended it. */
  cancelOnRobot(why: CancelReason): void;
  /** Whether the robot is paused. The user can then drive it with the pads without ending the mission. */
  isWaiting?(): boolean;
  /**
   * Called when the mission is over, replaced by a newer one, or out of reach because the tablet is connected to
   * another robot.
   */
  onOver?(): void;
};
/** "exit": ended with a slider or a button. For the others, see `Ending`. */
export type CancelReason = Exclude<Ending, "over" | "lost">;

/**
 * In milliseconds. During a longer gap in the link, a person may have made a stopped robot stand up, and started a new
 * mission. So the app no longer ends the robot's mission after that. An exit is repeated after any gap.
 */
const HELPED_UP_MS = 10_000;

/** In milliseconds: a cancelled mission is over if the robot does not say for this long whether it is still on it. */
const SILENT_MS = 30_000;

const flows = { task: createFlow(), route: createFlow() };
/** Polls the mission until it is over. Every screen has a stop slider until then. */
export const trackMission = (mission: Mission) => flows[mission.kind].run(track, mission);
export const forgetMission = (kind: Mission["kind"]) => flows[kind].stop();
export const currentMission = (kind: Mission["kind"]) =>
  useActivity.getState().missions.find((mission) => mission.kind === kind);

async function track(step: Step, mission: Mission) {
  useActivity.setState(({ missions }) => ({ missions: [...missions, mission] }));
  step.atEnd(() => {
    mission.stage = "over";
    publish();
    mission.onOver?.();
  });
  const { accid } = robotNow();
  let lastSeen = performance.now();
  let lastAnswer = lastSeen;
  /** Called with each report. Until its mission has ended, a stopped robot may get up for the next step. */
  const follow = ({ robot }: { robot: Robot }, { robot: before }: { robot: Robot }) => {
    if (accid && robot.accid && robot.accid !== accid) return step.stop();
    if (!mission.cancelReason || !robot.hasReported || isLimp(robot)) return;
    const isBack = !before.hasReported;
    // When the link is back, there is no earlier report. A robot that was stopped before the gap then counts as limp.
    const wasLimp = isBack ? isStop(mission.cancelReason) : isLimp(before);
    const isLongGap = isBack && performance.now() - lastSeen > HELPED_UP_MS;
    if (isLongGap && isStop(mission.cancelReason)) mission.cancelReason = undefined;
    // "StandUp": a person makes the robot stand up. Its mission still has to end, but the robot must not fall again.
    else if (isStandingUp(robot)) mission.cancelReason = "exit";
    // A stopped robot that gets up in another way begins the next step of its mission. By the next poll, the mission
    // may be over, and the robot would stay up.
    else if (wasLimp) mission.cancelOnRobot("stop");
  };
  step.atEnd(useRobotStore.subscribe(follow));
  for (;;) {
    const stage = await step(mission.readStage(step));
    if (stage === "over") return;
    // After a lost link, another robot may have answered. Nothing is cancelled before the robot has reported who it is.
    if (robotNow().hasReported) {
      lastSeen = performance.now();
      if (stage) lastAnswer = lastSeen;
      if (mission.cancelReason && lastSeen - lastAnswer > SILENT_MS) return;
      if (stage === "running" && mission.cancelReason) mission.cancelOnRobot(mission.cancelReason);
    }
    mission.stage = stage ?? mission.stage;
    publish();
    await step(pause(mission.pollMs));
  }
}

/**
 * Missions are changed in place, so this function informs the subscribers. It also removes the missions that are over.
 */
const publish = () =>
  useActivity.setState(({ missions }) => ({ missions: missions.filter(({ stage }) => stage !== "over") }));

/** The first reason counts, but a stop replaces it: after a stop, the robot must not get up for its next step. */
export function cancelMission(mission: Mission, why: CancelReason) {
  if (mission.stage === "over" || (mission.cancelReason && !isStop(why))) return;
  mission.cancelReason = why;
  publish();
  // For a stop and an exit, the slider or button has already told the robot. "exit": a limp robot is not stopped again,
  // since a person may have helped it up by now. It would fall.
  if (why !== "stop" && why !== "exit") mission.cancelOnRobot("exit");
}

/** Call this when the user continues the mission after all: the app then no longer tells the robot to end it. */
export function keepMission(kind: Mission["kind"]) {
  const mission = currentMission(kind);
  if (mission) mission.cancelReason = undefined;
  publish();
}

/**
 * Asks the robot whether it is on a mission that the app does not know, and passes such a mission to `trackMission`.
 */
type Find = (accid: string) => Promise<unknown>;
const finds = new Set<Find>();
/** Polls for missions that were started by a timer, the gamepad, another tablet, or the app before its restart. */
export function watchMissions(find: Find) {
  finds.add(find);
  const endPolling = pollRobot(find);
  return () => {
    finds.delete(find);
    endPolling();
  };
}

const finding = createFlow();
/** Cancels all missions that the app knows, and for which `isMeant` is true. */
export function cancelKnownMissions(why: CancelReason, isMeant = (_: Mission) => true) {
  // Otherwise, a search that a stop has started could also cancel the mission of the next job.
  finding.stop();
  for (const mission of useActivity.getState().missions.filter(isMeant)) cancelMission(mission, why);
}

/**
 * Call this for a stop or an exit. The robot may have begun a mission since the latest poll, so this function also asks
 * the robot, and cancels a mission that it finds.
 */
export function cancelAllMissions(why: CancelReason) {
  cancelKnownMissions(why);
  finding.run(async (step) => {
    // If a person makes the robot stand up meanwhile, its next mission is a new one, and must not be cancelled.
    step.atEnd(useRobotStore.subscribe(({ robot }) => isStandingUp(robot) && step.stop()));
    const known = useActivity.getState().missions;
    await step(Promise.allSettled([...finds].map((find) => find(robotNow().accid))));
    for (const mission of useActivity.getState().missions) if (!known.includes(mission)) cancelMission(mission, why);
  });
}
