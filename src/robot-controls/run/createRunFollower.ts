import { isReported } from "./runs";

type Robot = { isConnected: boolean; controllerSequenceState: string; currentState: string; robotStatus: string };
type Others = {
  /** The run has an owner, or the user has ended it. */
  isOwned: boolean;
  /** How often the robot was stopped by now. */
  stops: number;
};

/**
 * Follows the runs that nobody in the app owns: after an imitation the robot must be told to walk again.
 * Never after an emergency stop, or a robot that was just stopped would move.
 */
export function createRunFollower(firstState: string, requestWalkMode: () => void) {
  let isFollowing = false;
  let wasRunning = false;
  let stopsBefore = 0;
  let lastState = firstState;

  return function follow(robot: Robot, { isOwned, stops }: Others) {
    const runs = isReported(robot);
    if (runs && !wasRunning) stopsBefore = stops;
    wasRunning = runs;

    if (isOwned || !robot.isConnected || stops !== stopsBefore) isFollowing = false;
    else if (runs) isFollowing = true;

    const isCompleted = robot.controllerSequenceState === "completed" && lastState !== "completed";
    lastState = robot.controllerSequenceState;
    if (!isFollowing || !isCompleted) return;
    isFollowing = false;
    if (robot.currentState === "VideoMimic" && robot.robotStatus !== "Damped") requestWalkMode();
  };
}
