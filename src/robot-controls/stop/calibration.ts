import { createFlow } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";

import { createNeed } from "./stopsInSight";

type RobotState = ReturnType<typeof useRobotStore.getState>;
export const isCalibrating = ({ robot }: RobotState) => robot.robotStatus === "Calibration";

// Its joints move for as long as it reports so, whoever has asked for it: a stop stays in reach everywhere.
const need = createNeed();
useRobotStore.subscribe((state) => need(isCalibrating(state)));

/** It has agreed, and may begin late. */
const BEGINNING_MS = 10_000;
const beginning = createFlow(createNeed());
export const expectCalibration = () =>
  beginning.run(async (step) => void (await step(until(useRobotStore, isCalibrating, BEGINNING_MS))));
