import { useRobotStore } from "@/robot-link";

/** Until the robot reports that it lies stopped: it may have confirmed that, and go on. */
export const useCanStop = () => useRobotStore(({ robot }) => robot.robotStatus !== "Damped");
