import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { isInMotion } from "@/robot-controls/activity/modes";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { isInUse, useActivity } from "@/robot-controls/activity/useActivity";
import { useStops } from "@/robot-controls/stop/stops";
import { isSuccess, robotNow, useWebSocket } from "@/robot-link";
import { pushes } from "@/robot-link/robotApi";
import { useTranslation } from "@/texts";

/**
 * Starts a calibration and follows it. The robot's messages are recognised by their titles alone, so the user is also
 * told about a calibration that was started elsewhere.
 */
export function useCalibration() {
  const { t } = useTranslation();
  const stops = useStops(({ done }) => done);
  /** The number of stops before the calibration. Any later stop has ended the calibration. */
  const [stopsBefore, setStopsBefore] = useState<number>();

  const starting = useFlow(async (step) => {
    // A calibration would interrupt the robot's movement, for example on a tour.
    if (isInMotion(robotNow()) || isInUse(useActivity.getState())) return toastApi.info(t("common.robotRunning"));
    const { robot } = await step(takeRobot(step, { outlivesHold: true }));
    const answer = robot.requestCalibrate().then(({ data }) => isSuccess(data));
    if (await step(answer.catch(() => false))) {
      toastApi.success(t("common.components.robotCalibration.requestSuccess"));
      setStopsBefore(useStops.getState().done);
    } else toastApi.error(t("common.components.robotCalibration.requestFailed"));
  });
  function handleEnd(isDone: boolean) {
    setStopsBefore(undefined);
    if (isDone) toastApi.success(t("common.components.robotCalibration.success"));
    else toastApi.error(t("common.components.robotCalibration.failed"));
  }
  useWebSocket({
    onMessage({ title, data }) {
      if (title === pushes.calibration) handleEnd(isSuccess(data));
    },
  });

  return {
    isStarting: starting.isRunning,
    start: () => starting.run(),
    isCalibrating: stopsBefore === stops,
    /** Closes the cover. The robot continues its calibration. */
    uncover: () => setStopsBefore(undefined),
  };
}
