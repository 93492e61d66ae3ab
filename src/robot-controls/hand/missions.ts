import { createFlow, pause, type Step } from "@/core/flow";
import { robotNow, useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";

import type { Ending } from "./hold";
import { useHand } from "./useHand";

/**
 * What a robot goes through by itself: a smart task or a guided tour. The robot tells of it only when it is asked, and a
 * stop alone does not end it. Each room describes its mission, and `trackMission` does the rest.
 */
export type Mission = {
  /** The robot goes through one of each kind at a time. */
  kind: "task" | "route";
  /** "pending": the robot has not begun, but it may at any moment. */
  stage: "pending" | "running" | "over";
  /** Why nobody wants the mission any more. */
  cancelReason?: CancelReason;
  /** Asks the robot for the stage; resolves without one when nothing has changed, or the robot does not tell. */
  readStage(step: Step): Promise<Mission["stage"] | undefined>;
  pollMs: number;
  /** Tells the robot to end the mission: at each look that finds it running although it was given up. */
  cancelOnRobot(why: CancelReason): void;
  onCancelled(why: CancelReason): void;
  /** Pads may drive a robot that only waits, and its mission stays. */
  isWaiting?(): boolean;
  /** The mission is over, another one has taken its place, or the tablet has joined another robot. */
  onOver?(): void;
};
/** "exit": a slide or a button has ended it. The others are those of a hold. */
export type CancelReason = Exclude<Ending, "over" | "lost">;

const flows = { task: createFlow(), route: createFlow() };
/** Every screen has a stop until the mission is over. */
export const trackMission = (mission: Mission) => flows[mission.kind].run(track, mission);
export const forgetMission = (kind: Mission["kind"]) => flows[kind].stop();
export const currentMission = (kind: Mission["kind"]) =>
  useHand.getState().missions.find((mission) => mission.kind === kind);
/** Missions change in place: this lets everybody know. */
const tell = () => useHand.setState(({ missions }) => ({ missions: missions.filter(({ stage }) => stage !== "over") }));

async function track(step: Step, mission: Mission) {
  mission.cancelReason = undefined;
  useHand.setState(({ missions }) => ({ missions: [...missions, mission] }));
  step.atEnd(() => {
    mission.stage = "over";
    tell();
    mission.onOver?.();
  });
  const { accid } = robotNow();
  const isOther = (robot: Reported) => !!accid && !!robot.accid && robot.accid !== accid;
  step.atEnd(useRobotStore.subscribe(({ robot }) => isOther(robot) && step.stop()));
  for (;;) {
    const stage = await step(mission.readStage(step));
    if (stage === "over") return;
    // After a gap in the link, another robot may answer.
    if (stage === "running" && mission.cancelReason && robotNow().hasReported)
      mission.cancelOnRobot(mission.cancelReason);
    mission.stage = stage ?? mission.stage;
    tell();
    await step(pause(mission.pollMs));
  }
}

/** A mission that was given up stays so. Only a stop still changes the reason. */
export function cancelMission(mission: Mission, why: CancelReason) {
  if (mission.stage === "over" || (mission.cancelReason && why !== "stop")) return;
  mission.cancelReason = why;
  tell();
  mission.onCancelled(why);
}
export function cancelMissions(why: CancelReason, isMeant = (_: Mission) => true) {
  for (const mission of useHand.getState().missions.filter(isMeant)) cancelMission(mission, why);
}
