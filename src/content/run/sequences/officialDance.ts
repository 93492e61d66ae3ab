import { robotApi } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { endOf } from "../performance";
import { failure, NO_LIMIT, type Plan } from "../Run";

export function officialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, { robot }) => {
    const mode = await step(robot.requestSetMotionEngine(1, NO_LIMIT));
    if (mode.data.result !== "success") throw failure("modeSwitchFailed", "command_rejected");
    const dance = endOf(step, robot.requestDance(name, NO_LIMIT), {
      isEnd: ({ title }) => title === "response_dance",
      close: () => robotApi.requestSetMotionEngine(0),
    });
    if ((await step(dance)).result !== "success") throw failure("danceRunFailed");
    return "danceRunSuccess";
  };
}
