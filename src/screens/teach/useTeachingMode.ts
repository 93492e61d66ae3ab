import { useEffect, useState } from "react";

import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import type { Step } from "@/core/flow";
import { leaveMode } from "@/robot-controls/hand/leaveMode";
import { LEAVING_MS, modes } from "@/robot-controls/hand/modes";
import { modeOf, rememberMode } from "@/robot-controls/hand/enteredModes";
import { takeRobot } from "@/robot-controls/hand/takeRobot";
import { createStopSliderSwitch } from "@/robot-controls/stop/requireStopSlider";
import { isRefusal, isSuccess, type Reply, robotNow, useRobotStore } from "@/robot-link";
import type { Moves } from "@/robot-link/robotApi";

/**
 * Keeps the robot in teaching mode between the steps. The robot leaves it when the screen closes, for whatever reason.
 */
export function useTeachingMode() {
  const [mode] = useState(createTeachingMode);
  useEffect(() => mode.watch(), [mode]);
  return mode;
}

function createTeachingMode() {
  let entry: { accid: string; sentAt: number } | undefined;
  const need = createStopSliderSwitch(true);
  const end = () => entry && leaveMode(entry.accid, entry.sentAt);
  async function enter(request: Promise<Reply>) {
    const { accid } = robotNow();
    const isInMode = !!modeOf(robotNow());
    entry = { accid, sentAt: performance.now() };
    // From now on, the app knows that this tablet teaches the robot, and not another one.
    rememberMode(accid, "teaching");
    const reply = await request;
    // The robot may refuse because it is entering the mode for another tablet. But if it has not left the mode since the
    // last recording, it still has to.
    if (isRefusal(reply.data) && !isInMode) {
      entry = undefined;
      rememberMode(accid, undefined);
    }
    return reply;
  }
  return {
    async start(step: Step) {
      // The robot leaves the mode first if it is being taught: another tablet then notices that its teaching has ended.
      const { robot } = await step(takeRobot(step));
      return enter(robot.requestStartTeaching(TEACH_TEMP_FILE));
    },
    enter: (robot: Moves) => enter(robot.requestEnterTeaching()),
    async leave(step: Step) {
      const hold = await step(takeRobot(step, { keepsMode: "teaching" }));
      // If the robot was stopped meanwhile, this command would make it stand up.
      if (!modes.teaching.isIn(robotNow())) hold.end("over");
      const reply = await step(hold.robot.requestExitTeaching(LEAVING_MS));
      if (isSuccess(reply.data)) entry = undefined;
      return reply;
    },
    end,
    /**
     * While the robot is in teaching mode, every screen has a stop slider, and the link is kept: even if the login
     * ends, the robot can leave the mode.
     */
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
