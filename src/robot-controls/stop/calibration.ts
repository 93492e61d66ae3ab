import { createFlow } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

import { createNeed } from "./stopsInSight";

type RobotState = ReturnType<typeof useRobotStore.getState>;
export const isCalibrating = ({ robot }: RobotState) => robot.robotStatus === "Calibration";

/** It has agreed, and may begin late: a stop stays in reach until it reports that it moves its joints. */
const BEGINNING_MS = 10_000;
const beginning = createFlow(createNeed());
export const expectCalibration = () =>
  beginning.run(async (step) => void (await step(until(useRobotStore, isCalibrating, BEGINNING_MS))));
