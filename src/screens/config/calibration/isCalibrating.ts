import { needStop } from "@/robot-controls/stop/stopsInSight";
import { useRobotStore } from "@/robot-link";

type RobotState = ReturnType<typeof useRobotStore.getState>;
export const isCalibrating = ({ robot }: RobotState) => robot.robotStatus === "Calibration";

// Its joints move for as long as it reports so, whatever became of the app's request: a stop stays in reach everywhere.
let endNeed: (() => void) | undefined;
useRobotStore.subscribe((state) => {
  if (isCalibrating(state)) endNeed ??= needStop();
  else {
    endNeed?.();
    endNeed = undefined;
  }
});
