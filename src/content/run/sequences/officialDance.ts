import { isSuccess } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { endOf } from "../performance";
import { failure, NO_LIMIT, type Plan } from "../Run";

export function officialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, { robot, into }) => {
    const mode = await step(into("dance").requestSetMotionEngine(1, NO_LIMIT));
    if (!isSuccess(mode.data)) throw failure("modeSwitchFailed", "command_rejected");
    const end = await step(endOf(step, robot.requestDance(name, NO_LIMIT), ({ title }) => title === "response_dance"));
    if (!isSuccess(end)) throw failure("danceRunFailed");
    return "danceRunSuccess";
  };
}
