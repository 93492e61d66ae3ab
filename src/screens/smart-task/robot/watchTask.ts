import { abilitiesOf } from "@/core/abilities";
import { useStops } from "@/robot-controls/stop/stops";
import { onLimp, robotNow } from "@/robot-link";
import { keepLooking } from "@/robot-link/keepLooking";

import { lookForTask } from "./followRun";

/** A timer, the gamepad, another tablet or the app before its restart may have the robot go through a task. */
export function watchTask() {
  const look = async (accid: string, done?: number) => {
    if (abilitiesOf(accid).hasSmartTasks) await lookForTask(done);
  };
  const endLooking = keepLooking(look);
  // Whoever stops it because it has set off by itself, is quicker than the next look.
  const endHeeding = onLimp(() => void look(robotNow().accid, useStops.getState().done - 1));
  return () => {
    endLooking();
    endHeeding();
  };
}
