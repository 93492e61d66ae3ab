import { createFlow, pause, type Step } from "@/core/flow";
import { robotNow, useRobotStore } from "@/robot-link";
import type { Reported } from "@/robot-link/useRobotStore";

import type { Ending } from "./hold";
import { useHand } from "./useHand";

/**
 * What a robot goes through by itself: a smart task or a guided tour. The robot tells of it only when it is asked, and a
 * stop alone does not end it. Each room describes its mission, and `lookAfter` does the rest.
 */
export type Mission = {
  /** The robot goes through one of each kind at a time. */
  kind: "task" | "route";
  /** "due": the robot has not begun, but it may at any moment. */
  stage: "due" | "running" | "over";
  /** Why nobody wants the mission any more. */
  givenUp?: GivenUp;
  /** Asks the robot for the stage; resolves without one when nothing has changed, or the robot does not tell. */
  look(step: Step): Promise<Mission["stage"] | undefined>;
  lookAgainMs: number;
  /** Tells the robot to end the mission: at each look that finds it running although it was given up. */
  drop(why: GivenUp): void;
  onGivenUp(why: GivenUp): void;
  /** Pads may drive a robot that only waits, and its mission stays. */
  isWaiting?(): boolean;
  /** The mission is over, another one has taken its place, or the tablet has joined another robot. */
  onOver?(): void;
};
/** "exit": a slide or a button has ended it. The others are those of a hold. */
export type GivenUp = Exclude<Ending, "over" | "lost">;

const flows = { task: createFlow(), route: createFlow() };
/** Every screen has a stop until the mission is over. */
export const lookAfter = (mission: Mission) => flows[mission.kind].run(accompany, mission);
export const forget = (kind: Mission["kind"]) => flows[kind].stop();
export const missionNow = (kind: Mission["kind"]) =>
  useHand.getState().missions.find((mission) => mission.kind === kind);
/** Missions change in place: this lets everybody know. */
const tell = () => useHand.setState(({ missions }) => ({ missions: missions.filter(({ stage }) => stage !== "over") }));

async function accompany(step: Step, mission: Mission) {
  mission.givenUp = undefined;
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
    const stage = await step(mission.look(step));
    if (stage === "over") return;
    // After a gap in the link, another robot may answer.
    if (stage === "running" && mission.givenUp && robotNow().hasReported) mission.drop(mission.givenUp);
    mission.stage = stage ?? mission.stage;
    tell();
    await step(pause(mission.lookAgainMs));
  }
}

/** A mission that was given up stays so. Only a stop still changes the reason. */
export function giveUp(mission: Mission, why: GivenUp) {
  if (mission.stage === "over" || (mission.givenUp && why !== "stop")) return;
  mission.givenUp = why;
  tell();
  mission.onGivenUp(why);
}
export function giveUpMissions(why: GivenUp, isMeant = (_: Mission) => true) {
  for (const mission of useHand.getState().missions.filter(isMeant)) giveUp(mission, why);
}
