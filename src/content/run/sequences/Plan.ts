import type { Step } from "@/core/flow";
import type { Hold } from "@/robot-controls/activity/hold";

import type { RunText } from "../RunFailure";

/** What a run does, with the text to show at its end. Or only a text, which says why the run cannot start. */
export type Plan = RunText | ((step: Step, hold: Hold) => Promise<RunText>);
