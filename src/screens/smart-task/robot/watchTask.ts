import { abilitiesOf } from "@/core/abilities";
import { currentMission, cancelMission } from "@/robot-controls/hand/missions";
import { onLimp, robotNow } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";

import { findRunningTask } from "./taskMission";

/** Watches for tasks that were started by a timer, the gamepad, another tablet, or the app before its restart. */
export function watchTask() {
  const look = async (accid: string) => (abilitiesOf(accid).hasSmartTasks ? findRunningTask() : undefined);
  const endLooking = pollRobot(look);
  // Whoever stops a robot that has set off by itself is quicker than the next look.
  const endHeeding = onLimp(() => {
    if (!currentMission("task")) void look(robotNow().accid).then((task) => task && cancelMission(task, "stop"));
  });
  return () => {
    endLooking();
    endHeeding();
  };
}
