import { abilitiesOf } from "@/core/abilities";
import { robotApi, useRobotStore } from "@/robot-link";
import { onEachLink } from "@/robot-link/onEachLink";

import { heedTask } from "./runTask";
import { createSmartTasks } from "./smartTasks";

/** A robot may go through a task since before the app was started. */
export const watchTask = () =>
  onEachLink(async (accid) => {
    if (!abilitiesOf(accid).hasSmartTasks) return;
    const account = await createSmartTasks(robotApi)
      .getSmartTaskState()
      .catch(() => undefined);
    if (account && useRobotStore.getState().robot.accid === accid) heedTask(account.state);
  });
