import { abilitiesOf } from "@/core/abilities";
import { keepLooking } from "@/robot-link/keepLooking";

import { lookForTask } from "./followRun";

/** A timer, the gamepad, another tablet or the app before its restart may have the robot go through a task. */
export const watchTask = () =>
  keepLooking(async (accid) => {
    if (abilitiesOf(accid).hasSmartTasks) await lookForTask();
  });
