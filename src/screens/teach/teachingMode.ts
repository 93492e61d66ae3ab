import { useEffect } from "react";

import type { Step } from "@/core/flow";
import { modeNameOf, modeOf, rememberMode } from "@/robot-controls/activity/enteredModes";
import { leaveMode } from "@/robot-controls/activity/leaveMode";
import { LEAVING_MS, modes } from "@/robot-controls/activity/modes";
import { takeRobot } from "@/robot-controls/activity/takeRobot";
import { requireStopSlider } from "@/robot-controls/stop/requireStopSlider";
import { isRefusal, type Reply, robotNow, useRobotStore } from "@/robot-link";

/** Whether the robot is in teaching mode, and this tablet has told it to enter that mode. */
export const isTeaching = () => modeOf(robotNow()) === modes.teaching;

/**
 * Whether the user can move the robot's arms. When the screen closes, for whatever reason, the robot leaves the
 * teaching mode.
 */
export function useTeachingMode() {
  const isInTeachingMode = useRobotStore(({ robot }) => modes.teaching.isIn(robot));
  useEffect(() => endTeaching, []);
  // This also keeps the link: if the login ends, the robot can still be told to leave the mode.
  useEffect(() => (isInTeachingMode ? requireStopSlider(true) : undefined), [isInTeachingMode]);
  return isInTeachingMode;
}

function endTeaching() {
  const { accid } = robotNow();
  // The robot may still be entering the mode.
  if (modeNameOf(accid) === "teaching") leaveMode(accid, performance.now());
}

/** Call this with the command that makes the robot enter the mode. */
export async function enterTeaching(request: Promise<Reply>) {
  const { accid } = robotNow();
  const before = modeNameOf(accid);
  // The mode is stored before the robot answers, since the user may close the screen meanwhile.
  rememberMode(accid, "teaching");
  const reply = await request;
  if (isRefusal(reply.data)) rememberMode(accid, before);
  return reply;
}

export async function exitTeaching(step: Step) {
  const { robot } = await step(takeRobot(step, { keepsMode: "teaching" }));
  // If the robot was stopped meanwhile, this command would make it stand up.
  if (!isTeaching()) throw new Error("no longer in teaching mode");
  return robot.requestExitTeaching(LEAVING_MS);
}
