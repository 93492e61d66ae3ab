import { abilitiesOf } from "@/core/abilities";
import { watchMissions } from "@/robot-controls/activity/missions";

import { findRunningTask } from "./taskMission";

/** Finds tasks that the app has not started. */
export const watchForTasks = () =>
  watchMissions(async (accid) => abilitiesOf(accid).hasSmartTasks && (await findRunningTask()));
