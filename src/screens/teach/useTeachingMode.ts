import { useEffect, useState } from "react";

import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import type { Step } from "@/core/flow";
import { leadOut } from "@/robot-controls/hand/leadOut";
import { LEAVING_MS, modes } from "@/robot-controls/hand/modes";
import { rememberMode } from "@/robot-controls/hand/modesLeft";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { createNeed } from "@/robot-controls/stop/needStop";
import { isSuccess, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";

/** The robot stays in teaching mode from job to job; it is led out when the screen is gone, however that comes. */
export function useTeachingMode() {
  const [mode] = useState(createTeachingMode);
  useEffect(() => mode.watch(), [mode]);
  return mode;
}

function createTeachingMode() {
  let entry: { accid: string; sentAt: number } | undefined;
  const need = createNeed(true);
  const end = () => entry && leadOut(entry.accid, entry.sentAt);
  const take = (step: Step) => takeRobot(step, { keepsMode: "teaching" });
  function enter() {
    entry = { accid: robotNow().accid, sentAt: performance.now() };
    // The tablet may be shut before it is led out.
    rememberMode(entry.accid, "teaching");
  }
  return {
    async start(step: Step) {
      const { robot } = await step(take(step));
      enter();
      return robot.requestStartTeaching(TEACH_TEMP_FILE);
    },
    enter(robot: Moves) {
      enter();
      return robot.requestEnterTeaching();
    },
    async leave(step: Step) {
      const hold = await step(take(step));
      // A robot that was stopped meanwhile would get up for it.
      if (!modes.teaching.isIn(robotNow())) hold.end("over");
      const reply = await step(hold.robot.requestExitTeaching(LEAVING_MS));
      if (isSuccess(reply.data)) entry = undefined;
      return reply;
    },
    end,
    /** As long as it is taught, it has a stop and its link: a login that ends leaves nobody in teaching mode. */
    watch() {
      const unwatch = useRobotStore.subscribe(({ robot }) => need(!!entry && modes.teaching.isIn(robot)));
      return () => {
        unwatch();
        end();
        need(false);
      };
    },
  };
}
