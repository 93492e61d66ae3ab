import { robotApi } from "@/robot-link";
import { isActionResult } from "@/robot-link/robotApi";

import type { WorkItem } from "../../works/WorkItem";
import { endOf } from "../performance";
import { failure, isAccepted, isActionName, type Plan } from "../Run";

export function officialAction({ motionNameEn = "" }: WorkItem): Plan {
  const name = motionNameEn.trim();
  if (!isActionName(name)) return "actionNameMissing";
  return async (step, { robot }) => {
    const action = endOf(step, robot.requestActionSync({ name, music: "" }), {
      isEnd: (message) => isActionResult(message, ""),
      close: (end) => (isAccepted(end) ? robotApi.requestSetMotionEngine(0) : undefined),
    });
    if (!isAccepted(await step(action))) throw failure("actionRunFailed");
    return "actionRunSuccess";
  };
}
