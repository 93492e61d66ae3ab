import { useEffect, useState } from "react";

import { levels } from "@/core/overlays/levels";
import { robotApi, useRobotStore } from "@/robot-link";

import { useInitialization } from "../posture/useInitialization";
import { StoppedDialog } from "../stop/StoppedDialog";
import { isStopping, stopRobot } from "../stop/stopRobot";
import { createRunFollower, isRunning } from "./createRunFollower";
import { RunLayer } from "./RunLayer";
import { endEcho, endRuns, useRuns } from "./runs";

function requestWalkMode() {
  // The end of a run may be reported before the answer to the stop that has ended it.
  if (isStopping()) return;
  robotApi.requestSetWalkMode().catch((error) => console.warn("[run] no walk mode after the run", error));
}

/** Covers every run: those of the app (`coverRun`), and what the robot reports, whoever started it. */
export function GlobalTrialRunOverlay() {
  const robot = useRobotStore((state) => state.robot);
  const { runs, isEcho } = useRuns();
  const [isStopped, setIsStopped] = useState(false);
  const { Modal, openModal } = useInitialization({ type: "turnOn" });
  const [follower] = useState(() =>
    createRunFollower(robot.controllerSequenceState, { releaseGlobalOverlay: endEcho, requestWalkMode }),
  );
  useEffect(
    () => follower.update(robot, { activeCount: runs.length, globalSuppressed: isEcho }),
    [follower, robot, runs, isEcho],
  );

  const stop = async () => {
    if (!(await stopRobot())) return;
    follower.handleStop();
    setIsStopped(true);
    for (const { onStop } of runs) onStop?.();
    if (runs.length > 0) endRuns();
  };
  const leave = () => {
    for (const { onExit } of runs) onExit?.();
    endRuns();
  };
  const isReported = robot.isConnected && isRunning(robot) && !isEcho;
  return (
    <>
      <RunLayer isOpen={(runs.length > 0 || isReported) && !isStopped} onStop={stop} onExit={leave} />
      <StoppedDialog isOpen={isStopped} onClose={() => setIsStopped(false)} onRestart={openModal} level={levels.run} />
      {Modal}
    </>
  );
}
