import type { Step } from "@/core/flow";
import type { Hold } from "@/robot-controls/activity/hold";

import type { RunTextKey } from "../RunFailure";

/**
 * A function that performs the work and resolves to the text for the toast at the end. If the run cannot start, this is
 * only the text that says why.
 */
export type Plan = RunTextKey | ((step: Step, hold: Hold) => Promise<RunTextKey>);
