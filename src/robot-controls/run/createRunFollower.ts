type Robot = { isConnected: boolean; controllerSequenceState: string; currentState: string; robotStatus: string };
type Covers = { activeCount: number; globalSuppressed: boolean };
type Actions = { releaseGlobalOverlay: () => void; requestWalkMode: () => void };

/** Whether a work runs on the robot, whoever started it. */
export const isRunning = ({ controllerSequenceState, currentState }: Robot) =>
  controllerSequenceState === "running" && (currentState === "Menu" || currentState === "VideoMimic");

/**
 * Follows the runs that only the app-wide overlay covers: after an imitation the robot must be told to walk again.
 * Never after an emergency stop, or a robot that was just stopped would move.
 */
export function createRunFollower(firstState: string, { releaseGlobalOverlay, requestWalkMode }: Actions) {
  let isFollowing = false;
  let isStopped = false;
  let wasRunning = false;
  let lastState = firstState;

  return {
    /** The overlay's own stop has ended the run. */
    handleStop() {
      isStopped = true;
      isFollowing = false;
    },
    /** The order counts: a run that ends while it is covered must still be followed when its end is looked at. */
    update(robot: Robot, { activeCount, globalSuppressed }: Covers) {
      const runs = isRunning(robot);
      if (runs && !wasRunning) isStopped = false;
      wasRunning = runs;

      if (globalSuppressed && !runs) releaseGlobalOverlay();

      if (activeCount > 0 || globalSuppressed || !robot.isConnected) isFollowing = false;
      else if (runs && !isStopped) isFollowing = true;

      const isCompleted = robot.controllerSequenceState === "completed" && lastState !== "completed";
      lastState = robot.controllerSequenceState;
      if (!isFollowing || !isCompleted) return;
      isFollowing = false;
      if (robot.currentState === "VideoMimic" && robot.robotStatus !== "Damped") requestWalkMode();
    },
  };
}
