import { useEffect, useState } from "react";

import { robotApi, useRobotStore } from "@/robot-link";

import { isStopping } from "../stop/stopRobot";
import { createRunFollower, isRunning } from "./createRunFollower";
import { TrialRunOverlay } from "./TrialRunOverlay";
import { useTrialRunOverlayStore } from "./useTrialRunOverlayStore";

function requestWalkMode() {
  // The end of a run may be reported before the answer to the stop that has ended it.
  if (isStopping()) return;
  robotApi
    .requestSetWalkMode()
    .catch((error) => console.warn("[GlobalTrialRunOverlay] video-mimic post-run walk recovery failed", error));
}

/** Covers a run that the robot reports while no screen covers it, whoever started it. */
export function GlobalTrialRunOverlay() {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const controllerSequenceState = useRobotStore(({ robot }) => robot.controllerSequenceState);
  const currentState = useRobotStore(({ robot }) => robot.currentState);
  const runs = useRobotStore(({ robot }) => robot.isConnected && isRunning(robot));
  const { activeCount, globalSuppressed, releaseGlobalOverlay } = useTrialRunOverlayStore();
  const [isKeptAlive, setIsKeptAlive] = useState(false);
  const [follower] = useState(() =>
    createRunFollower(controllerSequenceState, { releaseGlobalOverlay, requestWalkMode }),
  );

  useEffect(
    () => follower.update(useRobotStore.getState().robot, { activeCount, globalSuppressed }),
    [follower, isConnected, controllerSequenceState, currentState, activeCount, globalSuppressed],
  );

  const isCovering = runs && activeCount === 0 && !globalSuppressed;
  if (!isCovering && !isKeptAlive) return null;
  return (
    <TrialRunOverlay
      visible={isCovering}
      register={false}
      onEmergencyStop={follower.handleStop}
      onKeepAliveChange={setIsKeptAlive}
    />
  );
}
