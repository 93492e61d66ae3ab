import { abilitiesOf } from "@/core/abilities";
import { currentMission, cancelMission } from "@/robot-controls/hand/missions";
import { onLimp, robotNow } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";

import { findRunningTask } from "./taskMission";

/** Watches for tasks that were started by a timer, the gamepad, another tablet, or the app before its restart. */
export function watchTask() {
  const findTask = async (accid: string) => (abilitiesOf(accid).hasSmartTasks ? findRunningTask() : undefined);
  const endPolling = pollRobot(findTask);
  // If a task starts by itself, somebody may stop the robot before the next poll. This asks at once, and then also ends
  // the task.
  const endStopWatch = onLimp(() => {
    if (!currentMission("task")) void findTask(robotNow().accid).then((task) => task && cancelMission(task, "stop"));
  });
  return () => {
    endPolling();
    endStopWatch();
  };
}
