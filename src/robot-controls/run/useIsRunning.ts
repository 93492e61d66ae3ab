import { useRobotStore } from "@/robot-link";

import { useHand } from "../hand/useHand";
import { isReported } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports. */
export function useIsRunning() {
  const isOwn = useHand(({ run }) => !!run);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  return isOwn || isAnybodys;
}
