import { createFlow, pause } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore } from "@/robot-link";

import { useStops } from "./stops";
import { createNeed } from "./stopsInSight";

type RobotState = ReturnType<typeof useRobotStore.getState>;
export const isCalibrating = ({ robot }: RobotState) => robot.robotStatus === "Calibration";

const BEGINNING_MS = 10_000;
const beginning = createFlow(createNeed());

/**
 * The robot was asked to move its joints, and may begin late: until it reports that it does, a stop stays in reach, unless
 * it declines. Stopped before that, it must not begin any more.
 */
export const expectCalibration = (isTaken: Promise<boolean>) =>
  beginning.run(async (step) => {
    const { done } = useStops.getState();
    const isLate = isTaken.catch(() => true).then((mayBegin) => pause(mayBegin ? BEGINNING_MS : 0));
    await step(Promise.race([until(useRobotStore, isCalibrating), isLate]));
    if (isCalibrating(useRobotStore.getState()) && useStops.getState().done > done)
      await step(robotApi.requestDamping());
  });
