import { abilitiesOf } from "@/core/abilities";
import { missionNow, giveUp } from "@/robot-controls/hand/missions";
import { onLimp, robotNow } from "@/robot-link";
import { keepLooking } from "@/robot-link/keepLooking";

import { lookForTask } from "./taskMission";

/** Watches for tasks that were started by a timer, the gamepad, another tablet, or the app before its restart. */
export function watchTask() {
  const look = async (accid: string) => (abilitiesOf(accid).hasSmartTasks ? lookForTask() : undefined);
  const endLooking = keepLooking(look);
  // Whoever stops a robot that has set off by itself is quicker than the next look.
  const endHeeding = onLimp(() => {
    if (!missionNow("task")) void look(robotNow().accid).then((task) => task && giveUp(task, "stop"));
  });
  return () => {
    endLooking();
    endHeeding();
  };
}
