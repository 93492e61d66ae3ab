import { isSuccess } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { waitForPerformance } from "../waitForPerformance";
import { createRunFailure } from "../RunFailure";
import type { Plan } from "./Plan";

/** A timeout in milliseconds that is longer than any dance. */
const NO_LIMIT = 10_000_000;

export function planOfficialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, { robot, into }) => {
    const mode = await step(into("dance").requestSetMotionEngine(1, NO_LIMIT));
    if (!isSuccess(mode.data)) throw createRunFailure("modeSwitchFailed", "command_rejected");
    const asked = robot.requestDance(name, NO_LIMIT);
    const end = await step(waitForPerformance(step, asked, ({ title }) => title === "response_dance"));
    if (!isSuccess(end)) throw createRunFailure("danceRunFailed");
    return "danceRunSuccess";
  };
}
