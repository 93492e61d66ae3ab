import { useEffect, useState } from "react";

import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { robotNow } from "@/content/run/Run";
import type { Step } from "@/core/flow";
import { leaveModes } from "@/robot-controls/hand/leaveModes";
import { LEAVING_MS, modes } from "@/robot-controls/hand/modes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import type { Moves } from "@/robot-link/robotApi";

/** The robot stays in teaching mode from job to job; it is led out when the screen is gone, however that comes. */
export function useTeachingMode() {
  const [mode] = useState(createTeachingMode);
  useEffect(() => mode.end, [mode]);
  return mode;
}

function createTeachingMode() {
  let entry: { accid: string; sentAt: number } | undefined;
  const enter = () => void (entry = { accid: robotNow().accid, sentAt: Date.now() });
  return {
    async start(step: Step) {
      const { robot } = await step(takeRobot(step));
      enter();
      return robot.requestStartTeaching(TEACH_TEMP_FILE);
    },
    enter(robot: Moves) {
      enter();
      return robot.requestEnterTeaching();
    },
    async leave(step: Step) {
      const { robot } = await step(takeRobot(step));
      const reply = await step(robot.requestExitTeaching(LEAVING_MS));
      if (reply.data.result === "success") entry = undefined;
      return reply;
    },
    end: () => entry && leaveModes(entry.accid, [{ mode: modes.teaching, hasArrived: false, sentAt: entry.sentAt }]),
  };
}
