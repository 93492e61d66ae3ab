import { abilitiesOf } from "@/core/abilities";
import { useStops } from "@/robot-controls/stop/stops";
import { onLimp, robotNow } from "@/robot-link";
import { keepLooking } from "@/robot-link/keepLooking";

import { lookForTask } from "./followRun";

/** Watches for tasks that were started by a timer, the gamepad, another tablet, or the app before its restart. */
export function watchTask() {
  const look = async (accid: string, done?: number) => {
    if (abilitiesOf(accid).hasSmartTasks) await lookForTask(done);
  };
  const endLooking = keepLooking(look);
  // If a task starts by itself, somebody may stop the robot before the next poll. This polls at once, and then also
  // ends the task.
  const endHeeding = onLimp(() => void look(robotNow().accid, useStops.getState().done - 1));
  return () => {
    endLooking();
    endHeeding();
  };
}
