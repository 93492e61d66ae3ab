import { useRobotStore } from "@/robot-link";

import { useOrders } from "../hand/orders";
import { runOf, useHand } from "../hand/takeRobot";
import { useRobotTask } from "./robotTask";
import { isReported } from "./runs";

/** Whether a run is going on, the app's own or one that the robot reports, or the robot walks a route. */
export function useIsRunning() {
  const isOwn = !!useHand(runOf);
  const isAnybodys = useRobotStore(({ robot }) => isReported(robot));
  const isWalking = useRobotTask(({ dropRoute }) => !!dropRoute);
  return isOwn || isAnybodys || isWalking;
}

/** Whether the robot may be moving: in a run, or because the app has asked it to get up, lie down, walk … */
export function useMayMove() {
  const isRunning = useIsRunning();
  const isHeld = useHand(({ hold }) => !!hold);
  const isAsked = useOrders(({ open }) => open.length > 0);
  return isRunning || isHeld || isAsked;
}
