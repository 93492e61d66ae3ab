import { robotApi } from "@/robot-link";

import type { WorkItem } from "../../works/WorkItem";
import { close, endOf, type Performance } from "../performance";
import { failure, NO_LIMIT, type Plan } from "../Run";

const dance: Performance = {
  isEnd: ({ title }) => title === "response_dance",
  close: () => robotApi.requestSetMotionEngine(0),
};

export function officialDance({ rcMapping, danceName }: WorkItem): Plan {
  const name = rcMapping || danceName;
  if (!name) return "danceDataMissing";
  return async (step, { robot }) => {
    const mode = await step(robot.requestSetMotionEngine(1, NO_LIMIT));
    if (mode.data.result !== "success") throw failure("modeSwitchFailed", "command_rejected");
    const { result } = await step(endOf(step, robot.requestDance(name, NO_LIMIT), dance));
    await step(close(dance));
    if (result !== "success") throw failure("danceRunFailed");
    return "danceRunSuccess";
  };
}
