import { useRef, useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { isCalibrating, isInMotion } from "@/robot-controls/activity/modes";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { isInUse, useActivity } from "@/robot-controls/activity/useActivity";
import { useStops } from "@/robot-controls/stop/stops";
import { hasReported, isSuccess, robotNow, useRobotStore, useWebSocket } from "@/robot-link";
import { pushes } from "@/robot-link/robotApi";
import { useTranslation } from "@/texts";

import { stateAfter } from "../parts/stateAfter";

/** The longest time that the robot takes to answer. */
const CALIBRATION_ANSWER_MS = 10_000;

const nextLink = () =>
  until(useRobotStore, (state) => !hasReported(state)).then(() => until(useRobotStore, hasReported));

/**
 * Starts a calibration and follows it. The robot's messages are recognised by their titles alone, so the user is also
 * told about a calibration that was started elsewhere.
 */
export function useCalibration() {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<"ready" | "sending" | "calibrating">("ready");
  const leave = (left: typeof phase) => setPhase((phase) => (phase === left ? "ready" : phase));
  /** The number of stops before the robot was asked to calibrate. */
  const stopsBefore = useRef(0);

  const follow = useFlow(async (step) => {
    setPhase("calibrating");
    const isStopped = until(useStops, ({ done }) => done > stopsBefore.current);
    // Removes the cover even if the robot's last message is lost, or if the calibration began and ended while the link
    // was lost.
    await step(Promise.race([until(useRobotStore, ({ robot }) => isCalibrating(robot)), nextLink(), isStopped]));
    await step(until(useRobotStore, (state) => hasReported(state) && !isCalibrating(state.robot)));
    await step(pause(3_000));
    leave("calibrating");
  });
  const start = useFlow(async (step) => {
    // A calibration would interrupt the robot's movement, for example on a tour.
    if (isInMotion(robotNow()) || isInUse(useActivity.getState())) return toastApi.info(t("common.robotRunning"));
    setPhase("sending");
    // A stop, or leaving the panel, may end this flow before the robot is asked.
    step.atEnd(() => leave("sending"));
    const { robot } = await step(takeRobot(step, { outlivesHold: true }));
    stopsBefore.current = useStops.getState().done;
    const isTaken = robot.requestCalibrate(CALIBRATION_ANSWER_MS).then(({ data }) => isSuccess(data));
    const readStatus = async () => isCalibrating(robotNow());
    handleAnswer(!!(await step(stateAfter("calibrate", isTaken, readStatus, CALIBRATION_ANSWER_MS))));
  });

  function handleAnswer(isTaken: boolean) {
    start.stop();
    if (isTaken) {
      toastApi.success(t("common.components.robotCalibration.requestSuccess"));
      follow.run();
    } else toastApi.error(t("common.components.robotCalibration.requestFailed"));
  }
  function handleEnd(isDone: boolean) {
    // If the robot's answer was lost, `start` is still waiting for it. But a calibration that has ended must have
    // begun.
    start.stop();
    follow.stop();
    leave("calibrating");
    if (isDone) toastApi.success(t("common.components.robotCalibration.success"));
    else toastApi.error(t("common.components.robotCalibration.failed"));
  }
  useWebSocket({
    onMessage({ title, data }) {
      if (title === pushes.calibrationAnswer) handleAnswer(isSuccess(data));
      if (title === pushes.calibration) handleEnd(isSuccess(data));
    },
  });

  return { phase, start: () => start.run(), uncover: () => leave("calibrating") };
}
