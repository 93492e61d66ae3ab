import { createStoredStore } from "@/platform/createStoredStore";
import { isRefusal, type RobotMessage, robotNow, useRobotStore } from "@/robot-link";

import { modes } from "./modes";

/**
 * The id of the robot that this app has put into teaching mode. Before the app ends any other teaching, it asks the user,
 * since a person may be holding the robot's arms. The id is stored, since the app may be closed before the robot has left
 * the mode.
 */
const useTaughtRobot = createStoredStore("taught-robot-storage", { saved: ["accid"] }, () => ({ accid: "" }));

const isInTeachingMode = () => modes.teaching.isIn(robotNow());
/** Whether this app has told the robot to enter the teaching mode. The robot may still be entering it. */
export function isTaughtHere() {
  const { accid } = robotNow();
  return accid !== "" && accid === useTaughtRobot.getState().accid;
}
/** Whether the robot is in teaching mode, and the user can end that without a question. */
export const isTeaching = () => isInTeachingMode() && isTaughtHere();
/** Whether the robot is in teaching mode, but this app has not put it there. */
export const isTaughtElsewhere = () => isInTeachingMode() && !isTaughtHere();

/** Call this if the user agrees to end a teaching that this app has not started. */
export const adoptTeaching = () => useTaughtRobot.setState({ accid: robotNow().accid });

const forgetTeaching = () => useTaughtRobot.setState({ accid: "" });

/** Call this with the answer to each command that makes the robot enter the teaching mode. */
export function trackTeaching(reply: Promise<RobotMessage>) {
  // This does not wait for the answer, since the app may be closed meanwhile.
  adoptTeaching();
  const handleRefusal = ({ data }: RobotMessage) => isRefusal(data) && !isInTeachingMode() && forgetTeaching();
  reply.then(handleRefusal, () => {});
}

// Forgets the robot when it has left the teaching mode.
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  const hasLeft = robot.isConnected && modes.teaching.isIn(before) && !modes.teaching.isIn(robot);
  if (hasLeft && isTaughtHere()) forgetTeaching();
});
