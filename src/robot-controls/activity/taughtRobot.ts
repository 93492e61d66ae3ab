import { createStoredStore } from "@/platform/createStoredStore";
import { robotNow, useRobotStore } from "@/robot-link";

import { modes } from "./modes";
import { orderKindOf } from "./orderKinds";
import { useActivity } from "./useActivity";

/**
 * The id of the robot that this app has put into teaching mode. Before the app ends any other teaching, it asks the
 * user, since a person may be holding the robot's arms. The id is stored, since the app may be closed before the robot
 * has left the mode.
 */
const useTaughtRobot = createStoredStore("taught-robot-storage", { saved: ["accid"] }, () => ({ accid: "" }));

const isInTeachingMode = () => modes.teaching.isIn(robotNow());
/** Whether this app has told the robot to enter the teaching mode. The robot may still be entering it. */
export function isTaughtHere() {
  const { accid } = robotNow();
  return accid !== "" && accid === useTaughtRobot.getState().accid;
}
/** Whether the robot is in teaching mode, and the user can end this mode without a question. */
export const isTeachingHere = () => isInTeachingMode() && isTaughtHere();
/** Whether the robot is in teaching mode, but this app has not put it there. */
export const isTaughtElsewhere = () => isInTeachingMode() && !isTaughtHere();

/**
 * Call this when the robot is told to enter the teaching mode, and when the user agrees to end a teaching that this app
 * has not started.
 */
export const adoptTeaching = () => useTaughtRobot.setState({ accid: robotNow().accid });

/** Forgets the robot when it is no longer in teaching mode, and will not enter it either. */
function forgetTeaching() {
  const isEntering = useActivity.getState().orders.some(({ title }) => orderKindOf(title).startsTeaching);
  if (isTaughtHere() && robotNow().hasReported && !isInTeachingMode() && !isEntering)
    useTaughtRobot.setState({ accid: "" });
}
useRobotStore.subscribe(forgetTeaching);
useActivity.subscribe(forgetTeaching);
