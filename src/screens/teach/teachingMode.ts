import { useEffect } from "react";

import type { Step } from "@/core/flow";
import { leaveMode } from "@/robot-controls/activity/leaveMode";
import { LEAVING_MS, modes } from "@/robot-controls/activity/modes";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { isTaughtHere, isTeachingHere } from "@/robot-controls/activity/taughtRobot";
import { requireStopSlider } from "@/robot-controls/stop/requireStopSlider";
import { robotNow, useRobotStore } from "@/robot-link";

/**
 * Whether the user can move the robot's arms. When the screen closes, for whatever reason, the robot leaves the
 * teaching mode.
 */
export function useTeachingMode() {
  const isInTeachingMode = useRobotStore(({ robot }) => modes.teaching.isIn(robot));
  useEffect(() => () => void (isTaughtHere() && leaveMode(robotNow().accid)), []);
  // This stop slider also keeps the link: if the login ends, the robot can still be told to leave the mode.
  useEffect(() => (isInTeachingMode ? requireStopSlider({ allowsLinkEnd: true }) : undefined), [isInTeachingMode]);
  return isInTeachingMode;
}

/** Makes the robot leave the teaching mode while the screen is open, so that the user sees the answer. */
export async function exitTeaching(step: Step) {
  const { robot } = await step(takeRobot(step, { keepsMode: "teaching" }));
  // If the robot was stopped meanwhile, this command would make it stand up.
  if (!isTeachingHere()) throw new Error("no longer in teaching mode");
  return robot.requestExitTeaching(LEAVING_MS);
}
