import { createNeed } from "@/robot-controls/stop/stopsInSight";
import { useRobotStore } from "@/robot-link";

type RobotState = ReturnType<typeof useRobotStore.getState>;
export const isCalibrating = ({ robot }: RobotState) => robot.robotStatus === "Calibration";

// Its joints move for as long as it reports so, whatever became of the app's request: a stop stays in reach everywhere.
const need = createNeed();
useRobotStore.subscribe((state) => need(isCalibrating(state)));
