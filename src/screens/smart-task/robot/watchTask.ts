import { abilitiesOf } from "@/core/abilities";
import { onEachLink } from "@/robot-link/onEachLink";

import { lookForTask } from "./runTask";

/** A robot may go through a task since before the app was started. */
export const watchTask = () => onEachLink((accid) => abilitiesOf(accid).hasSmartTasks && lookForTask());
